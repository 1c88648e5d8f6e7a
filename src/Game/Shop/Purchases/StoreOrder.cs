namespace Studio.Game;

/// <summary>What a dialog wants to buy in the store for the player.</summary>
/// <param name="Source">The dialog, for analytics.</param>
public sealed record StoreOrder(int ProductEtid, string Source)
{
    /// <summary>The shop's item, where the shop sells it.</summary>
    public ShopViewItem? Item { get; init; }

    /// <summary>Given on top of what the product holds.</summary>
    public IReadOnlyList<Grant> ExtraGrants { get; init; } = [];

    /// <summary>What else hangs on the payment, as the end of an offer. It happens with the delivery, however late that comes.</summary>
    public PurchaseOrder? Order { get; init; }

    /// <summary>Says that nothing was paid when the player cancels.</summary>
    public bool TellsOfCancelling { get; init; }

    /// <summary>Called when the store can sell, before it is asked.</summary>
    public Action? Begun { get; init; }
}
