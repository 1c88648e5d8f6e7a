namespace Studio.Game;

/// <summary>A purchase requested by a dialog.</summary>
/// <param name="Source">The dialog's name for analytics.</param>
public sealed record StoreOrder(int ProductEtid, string Source)
{
    /// <summary>The shop item, if it is sold in the shop.</summary>
    public ShopViewItem? Item { get; init; }

    /// <summary>Grants in addition to the product's own.</summary>
    public IReadOnlyList<Grant> ExtraGrants { get; init; } = [];

    /// <summary>Further effects of the purchase, such as ending an offer. They are applied on delivery, even if the payment is delayed.</summary>
    public PurchaseOrder? Order { get; init; }

    /// <summary>True to confirm to players who cancel that nothing was paid.</summary>
    public bool TellsOfCancelling { get; init; }

    /// <summary>Called when the store is ready, before the purchase starts.</summary>
    public Action? Begun { get; init; }
}
