namespace Studio.Backend;

/// <summary>One line of a leaderboard.</summary>
internal sealed record LeaderboardPlace(long PlayerId, long Score);
