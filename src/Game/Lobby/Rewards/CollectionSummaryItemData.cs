namespace Studio.Game;

/// <summary>Something that the player has collected.</summary>
public sealed class CollectionSummaryItemData : GridCellData
{
    /// <summary>When the player last got one, in seconds since 1970.</summary>
    public required long LastAwarded { get; init; }

    public required int EntityTemplateId { get; init; }
}
