namespace Studio.Game;

/// <summary>An item that the player has collected.</summary>
public sealed class CollectionSummaryItemData : GridCellData
{
    /// <summary>When the player last received the item, in Unix seconds.</summary>
    public required long LastAwarded { get; init; }

    public required int EntityTemplateId { get; init; }
}
