namespace Studio.Game;

/// <summary>The places that a query asked for, with their players.</summary>
public sealed record LeaderboardResults(LeaderboardQuery Query, List<LeaderboardRecord> Records);
