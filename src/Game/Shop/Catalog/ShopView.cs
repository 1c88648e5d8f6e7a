namespace Studio.Game;

/// <summary>The visible part of a shop: its shelves in display order, each with its visible items.</summary>
public sealed class ShopView
{
    /// <summary>Compares shelves by reference, because two shelves may have the same content.</summary>
    public OrderedDictionary<ShopShelf, List<ShopViewItem>> AllVisibleShelves { get; } = new(ReferenceEqualityComparer.Instance);
}
