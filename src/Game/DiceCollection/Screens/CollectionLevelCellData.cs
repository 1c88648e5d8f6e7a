namespace Studio.Game;

/// <summary>A step on the ladder of collection levels.</summary>
/// <param name="Ladder">The dialog that shows the ladder.</param>
/// <param name="Unlock">The step's reward.</param>
/// <param name="Below">The level of the previous step.</param>
/// <param name="IsLeft">Whether its reward is on the left side.</param>
public sealed record CollectionLevelCellData(CollectionLevelDialog Ladder, CollectionLevelReward Unlock, int Below, bool IsLeft);
