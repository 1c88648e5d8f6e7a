/*
 * Carries the public figures and settings of one team from the service's raw answer to the lists
 * and dialogs that show them. Parsing first copies all values into a new object and then checks
 * them, so callers get either a summary that passed the checks or null. After creation only the
 * pending application can change: joining through the team dialog sets it on the same instance
 * that the caller shows.
 */
namespace Studio.Game;

/// <summary>The public data of a team, as shown in lists.</summary>
public sealed class TeamSummary
{
    private static readonly Logger _log = Logger.For<TeamSummary>();

    public long TeamId { get; init; }

    public string TeamName { get; init; } = "";

    public string TeamNameWithoutSuffix => Team.StripSuffix(TeamName);

    public int TeamMemberCount { get; init; }

    public int TeamMemberCapacity { get; init; }

    /// <summary>Whether the player has applied to join and the answer is pending.</summary>
    public bool IsAwaiting { get; set; }

    public string TeamLanguage { get; init; } = "";

    public string TeamCountry { get; init; } = "";

    public string TeamEmblem { get; init; } = "";

    public bool IsNewbieGuild { get; init; }

    public TeamJoinPolicy JoinPolicy { get; init; }

    public int WeeklyHelps { get; init; }

    public int MinLevel { get; init; }

    public int TotalProgressionScore { get; init; }

    /// <summary>Returns null and logs the reason if the summary is invalid.</summary>
    public static TeamSummary? Parse(Dictionary<string, object?> raw)
    {
        // Some keys differ from the property names, such as WeeklyRequestVolume for WeeklyHelps
        // and IsNewbie for IsNewbieGuild. The name is cleaned here, so the check below sees the
        // cleaned text.
        var summary = new TeamSummary
        {
            TeamId = raw.SafeGetLong("TeamId"),
            TeamName = ReadableNames.Clean(raw.SafeGetString("TeamName")),
            TeamMemberCount = raw.SafeGetInt("MemberCount"),
            TeamMemberCapacity = raw.SafeGetInt("MemberCapacity"),
            IsAwaiting = raw.SafeGetBool("IsAwaiting"),
            TeamLanguage = raw.SafeGetString("TeamLanguage"),
            TeamEmblem = raw.SafeGetString("TeamEmblem"),
            JoinPolicy = (TeamJoinPolicy)raw.SafeGetInt("TeamJoinPolicy"),
            WeeklyHelps = raw.SafeGetInt("WeeklyRequestVolume"),
            MinLevel = raw.SafeGetInt("MinLevel"),
            IsNewbieGuild = raw.SafeGetBool("IsNewbie"),
            TeamCountry = raw.SafeGetString("TeamCountry"),
            TotalProgressionScore = raw.SafeGetInt("TotalProgressionScore"),
        };
        // The first failed check decides the message: with a team id of 5 and both name and emblem
        // empty, only "team name" is logged. Zero passes the numeric checks. The newbie flag is
        // checked by its key, because false is a valid value and can't show that it is missing.
        // Weekly helps, minimum level and country aren't checked, so they never cause a rejection.
        string? missing = summary.TeamId < 0 ? "team id"
            : summary.TeamName.Length == 0 ? "team name"
            : summary.TeamMemberCount < 0 ? "member count"
            : summary.TeamMemberCapacity < 0 ? "member capacity"
            : summary.TeamLanguage.Length == 0 ? "language"
            : summary.TeamEmblem.Length == 0 ? "emblem"
            : !raw.ContainsKey("IsNewbie") ? "newbie declaration"
            : summary.JoinPolicy < 0 ? "join policy"
            : summary.TotalProgressionScore < 0 ? "total progression score"
            : null;
        if (missing is null)
        {
            return summary;
        }

        _log.Error($"Team summary missing {missing}");
        return null;
    }
}
