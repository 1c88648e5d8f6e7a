namespace Studio.Game;

/// <summary>Which part of a leaderboard is queried.</summary>
public enum LeaderboardQueryType
{
    QueryTop,

    /// <summary>The entries around the player's own.</summary>
    QueryNeighborhood,
}
