namespace Studio.Game;

/// <summary>The players in the places that a query asked for, with their scores in the same order.</summary>
public sealed record LeaderboardQueryResponse(LeaderboardQuery ForQuery, List<long> PlayerIds, List<long> Scores);
