namespace Studio.Game;

/// <summary>A rung of the collection's ladder.</summary>
/// <param name="Ladder">Where it stands.</param>
/// <param name="Unlock">What it brings.</param>
/// <param name="Below">The level of the rung below.</param>
/// <param name="IsLeft">The side that its reward stands on.</param>
public sealed record CollectionLevelCellData(CollectionLevelDialog Ladder, CollectionLevelReward Unlock, int Below, bool IsLeft);
