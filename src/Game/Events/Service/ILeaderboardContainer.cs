namespace Studio.Game;

/// <summary>What a table belongs to knows whose eyes it is for.</summary>
public interface ILeaderboardContainer
{
    /// <summary>The local player, whose line a table finds by this.</summary>
    long PlayerId { get; }
}
