namespace Studio.Game;

/// <summary>What a player can see of a shop: its visible shelves in their order, each with its visible items.</summary>
public sealed class ShopView
{
    /// <summary>Shelves count as themselves: two with the same content are two.</summary>
    public OrderedDictionary<ShopShelf, List<ShopViewItem>> AllVisibleShelves { get; } = new(ReferenceEqualityComparer.Instance);
}
