namespace Studio.Game;

/// <summary>Asks for some places of a leaderboard.</summary>
public sealed class LeaderboardQuery
{
    public LeaderboardQueryType QueryType { get; init; }

    public string LeaderboardName { get; init; } = "";

    /// <summary>The whole name of a board that the service made; empty where name and parameters tell it.</summary>
    public string GeneratedLeaderboardName { get; init; } = "";

    public Dictionary<string, string> LeaderboardParams { get; init; } = [];

    /// <summary>The first place, from 0.</summary>
    public int QueryMin { get; init; }

    public int QueryMax { get; init; }

    public int QueryScore { get; init; }

    /// <summary>How many places.</summary>
    public int QuerySize { get; init; }

    public Dictionary<string, object?> ToJson() => new()
    {
        ["LeaderboardName"] = LeaderboardName,
        ["LeaderboardParams"] = LeaderboardParams,
        ["QueryType"] = QueryType.ToString(),
        ["QueryRangeMin"] = QueryMin,
        ["QueryRangeMax"] = QueryMax,
        ["QueryRangeScore"] = QueryScore,
        ["QueryRangeSize"] = QuerySize,
        ["GeneratedLeaderboardName"] = GeneratedLeaderboardName,
    };
}
