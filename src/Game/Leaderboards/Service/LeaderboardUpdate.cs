namespace Studio.Game;

/// <summary>A new score of the player for a leaderboard.</summary>
public sealed record LeaderboardUpdate(string LeaderboardName, long LeaderboardScore, Dictionary<string, string>? LeaderboardParams)
{
    public Dictionary<string, object?> ToJson() => new()
    {
        ["LeaderboardName"] = LeaderboardName,
        ["LeaderboardScore"] = LeaderboardScore,
        ["LeaderboardParams"] = LeaderboardParams,
    };
}
