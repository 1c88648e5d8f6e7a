namespace Studio.Game;

/// <summary>The players that match a query, with their scores in the same order.</summary>
public sealed record LeaderboardQueryResponse(LeaderboardQuery ForQuery, List<long> PlayerIds, List<long> Scores);
