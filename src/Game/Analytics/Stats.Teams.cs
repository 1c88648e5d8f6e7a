namespace Studio.Game;

// Statistics about teams.
public static partial class Stats
{
    /// <summary>Returns the name of the team's type for the statistics.</summary>
    /// <param name="isForNewcomers">Null if the player has no team.</param>
    public static string GetTeamType(bool? isForNewcomers) => isForNewcomers is null ? "none" : isForNewcomers.Value ? "newbie" : "regular";

    public static Dictionary<StatsProp, object?> GetTeamStatsProps(TeamSummary? team, string source) => new()
    {
        [StatsProp.team_type] = GetTeamType(team?.IsNewbieGuild),
        [StatsProp.team_policy] = team?.JoinPolicy.ToString() ?? "unknown",
        [StatsProp.source] = source,
    };
}
