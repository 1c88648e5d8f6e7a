namespace Studio.Game;

/// <summary>A bonus word that the player has found.</summary>
public sealed class FoundBonusWordData : GridCellData
{
    public required string Word { get; init; }
}
