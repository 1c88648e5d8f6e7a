namespace Studio.Game;

// What is counted of teams.
public static partial class Stats
{
    /// <summary>What tells a team in the counts; null for none.</summary>
    public static string GetTeamType(TeamSummary? team) => team is null ? "none" : team.IsNewbieGuild ? "newbie" : "regular";

    public static Dictionary<StatsProp, object?> GetTeamStatsProps(TeamSummary? team, string source) => new()
    {
        [StatsProp.team_type] = GetTeamType(team),
        [StatsProp.team_policy] = team?.JoinPolicy.ToString() ?? "unknown",
        [StatsProp.source] = source,
    };
}
