namespace Studio.Game;

/// <summary>The owner of leaderboards. It defines which entry is the player's own.</summary>
public interface ILeaderboardContainer
{
    /// <summary>The id of the player's own entry.</summary>
    long PlayerId { get; }
}
