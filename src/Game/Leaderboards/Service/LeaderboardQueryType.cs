namespace Studio.Game;

/// <summary>Which part of a leaderboard is asked for.</summary>
public enum LeaderboardQueryType
{
    QueryTop,

    /// <summary>The places around the player's own.</summary>
    QueryNeighborhood,
}
