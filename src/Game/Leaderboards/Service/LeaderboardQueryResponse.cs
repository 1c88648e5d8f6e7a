namespace Studio.Game;

/// <summary>Who stands in the places that a query asked for, with the scores in the same order.</summary>
public sealed record LeaderboardQueryResponse(LeaderboardQuery ForQuery, List<long> PlayerIds, List<long> Scores);
