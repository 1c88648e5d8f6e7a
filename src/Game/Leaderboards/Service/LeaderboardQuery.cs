namespace Studio.Game;

/// <summary>A query for some entries of a leaderboard.</summary>
public sealed class LeaderboardQuery
{
    public LeaderboardQueryType QueryType { get; init; }

    public string LeaderboardName { get; init; } = "";

    /// <summary>The full name of a leaderboard that the service has generated. Empty if name and parameters identify the leaderboard.</summary>
    public string GeneratedLeaderboardName { get; init; } = "";

    public Dictionary<string, string> LeaderboardParams { get; init; } = [];

    /// <summary>The position of the first entry, from 0.</summary>
    public int QueryMin { get; init; }

    public int QueryMax { get; init; }

    public int QueryScore { get; init; }

    /// <summary>The number of entries.</summary>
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
