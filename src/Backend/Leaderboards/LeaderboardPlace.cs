namespace Studio.Backend;

/// <summary>An entry in a leaderboard.</summary>
internal sealed record LeaderboardPlace(long PlayerId, long Score);
