namespace Studio.Game;

/// <summary>The entries that match a query, with the players' profiles.</summary>
public sealed record LeaderboardResults(LeaderboardQuery Query, List<LeaderboardRecord> Records);
