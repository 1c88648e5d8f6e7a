namespace Studio.Game;

// What is counted of teams.
public static partial class Stats
{
    /// <summary>What tells a team in the counts.</summary>
    /// <param name="isForNewcomers">Null without a team.</param>
    public static string GetTeamType(bool? isForNewcomers) => isForNewcomers is null ? "none" : isForNewcomers.Value ? "newbie" : "regular";

    public static Dictionary<StatsProp, object?> GetTeamStatsProps(TeamSummary? team, string source) => new()
    {
        [StatsProp.team_type] = GetTeamType(team?.IsNewbieGuild),
        [StatsProp.team_policy] = team?.JoinPolicy.ToString() ?? "unknown",
        [StatsProp.source] = source,
    };
}
