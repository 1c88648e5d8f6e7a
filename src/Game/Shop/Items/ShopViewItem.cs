namespace Studio.Game;

/// <summary>An item of the shop as a list shows it.</summary>
public sealed class ShopViewItem : ListCellData
{
    public required ShopItem ShopItem { get; init; }

    /// <summary>The shelf that it stands on; none where it is shown outside of the shop.</summary>
    public ShopShelf? ContainingShelf { get; init; }

    /// <summary>The shop that lists it and sells it.</summary>
    public ShopDialog? ContainingDialog { get; set; }
}
