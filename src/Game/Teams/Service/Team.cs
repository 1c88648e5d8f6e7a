namespace Studio.Game;

/// <summary>A team with all data that its members can see.</summary>
public sealed class Team
{
    private static readonly Logger _log = Logger.For<Team>();

    public long TeamId { get; private init; }

    public string Language { get; private init; } = "";

    public string Country { get; private init; } = "";

    /// <summary>Can end in a tag that begins with "#" and distinguishes teams of the same name.</summary>
    public string TeamName { get; private init; } = "";

    public string TeamNameWithoutSuffix => StripSuffix(TeamName);

    public string Emblem { get; private init; } = "";

    /// <summary>The minimum level for joining.</summary>
    public int MinLevel { get; private init; }

    public int MaxCapacity { get; private init; }

    public bool IsNewbieGuild { get; private init; }

    public TeamJoinPolicy JoinPolicy { get; private init; }

    /// <summary>The players who want to join the team.</summary>
    public List<TeamJoinRequest> PendingRequests { get; private init; } = [];

    public int TotalProgressionScore { get; private init; }

    /// <summary>The number of requests for help in the team this week.</summary>
    public int RecentHelps { get; private init; }

    public List<TeamMember> Roster { get; private init; } = [];

    /// <summary>Returns null and logs the reason if the team is invalid.</summary>
    public static Team? Parse(Dictionary<string, object?> raw)
    {
        var team = new Team
        {
            TeamId = raw.SafeGetLong("TeamId"),
            Language = raw.SafeGetString("Language"),
            Country = raw.SafeGetString("Country"),
            TeamName = ReadableNames.Clean(raw.SafeGetString("TeamName")),
            Emblem = raw.SafeGetString("Emblem"),
            MinLevel = raw.SafeGetInt("MinLevel"),
            MaxCapacity = raw.SafeGetInt("MaxCapacity"),
            IsNewbieGuild = raw.SafeGetBool("NewbieGuild"),
            JoinPolicy = (TeamJoinPolicy)raw.SafeGetInt("JoinPolicy"),
            PendingRequests = MatchParticipant.ReadAll(raw, "PendingRequests", TeamJoinRequest.Parse),
            TotalProgressionScore = raw.SafeGetInt("TotalProgressionScore"),
            RecentHelps = raw.SafeGetInt("WeeklyRequestVolume"),
            Roster = MatchParticipant.ReadAll(raw, "Roster", TeamMember.Parse),
        };
        string? problem = team.TeamId < 1 ? "no team id was set"
            : raw.SafeGetLong("AppId") < 1 ? "no app id was set"
            : team.Language.Length == 0 ? "no language was provided"
            : team.TeamName.Length == 0 ? "no team name was provided"
            : team.Emblem.Length == 0 ? "no emblem was provided"
            : team.MaxCapacity < 1 ? "no max capacity was provided"
            : team.JoinPolicy < 0 ? "no join policy was set"
            : raw.SafeGetList("Roster") is null ? "the roster is missing"
            : null;
        if (problem is null)
        {
            return team;
        }

        _log.Error($"Failed to parse team, {problem}");
        return null;
    }

    /// <summary>Returns a team's name without the tag at its end.</summary>
    public static string StripSuffix(string name) => name.LastIndexOf('#') is >= 0 and var start ? name[..start] : name;

    public TeamMember? GetMember(long playerId) => Roster.Find(member => member.PlayerId == playerId);

    public TeamRole GetRole(long playerId) => GetMember(playerId)?.Role ?? TeamRole.NotAMember;

    /// <summary>Returns the team's public data.</summary>
    public TeamSummary ToSummary() => new()
    {
        TeamId = TeamId,
        TeamName = TeamName,
        TeamMemberCount = Roster.Count,
        TeamMemberCapacity = MaxCapacity,
        TeamLanguage = Language,
        TeamCountry = Country,
        JoinPolicy = JoinPolicy,
        TotalProgressionScore = TotalProgressionScore,
        TeamEmblem = Emblem,
        IsNewbieGuild = IsNewbieGuild,
        WeeklyHelps = RecentHelps,
        MinLevel = MinLevel,
    };
}
