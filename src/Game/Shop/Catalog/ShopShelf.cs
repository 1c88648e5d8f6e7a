namespace Studio.Game;

/// <summary>A shelf of a shop.</summary>
public sealed partial class ShopShelf : IHasRequirements
{
    /// <summary>The shelf's key in its shop. Set by the shop manager.</summary>
    public string ShelfName { get; set; } = "";
}
