namespace Studio.Game;

/// <summary>The row data of <see cref="LobbySuggestedMatchCellView"/>.</summary>
public sealed class LobbySuggestedMatchCellData : BaseScrollerCellData
{
    public required SuggestedMatch SuggestedMatch { get; init; }
}
