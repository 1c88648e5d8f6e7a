namespace Studio.Game;

/// <summary>The row of a suggested opponent.</summary>
public sealed class LobbySuggestedMatchCellData : BaseScrollerCellData
{
    public required SuggestedMatch SuggestedMatch { get; init; }
}
