namespace Studio.Game;

/// <summary>A shop item as an entry of a list.</summary>
public sealed class ShopViewItem : ListCellData
{
    public required ShopItem ShopItem { get; init; }

    /// <summary>The shelf that contains the item, or null if it is shown outside of the shop.</summary>
    public ShopShelf? ContainingShelf { get; init; }

    /// <summary>The shop dialog that lists and sells the item.</summary>
    public ShopDialog? ContainingDialog { get; set; }
}
