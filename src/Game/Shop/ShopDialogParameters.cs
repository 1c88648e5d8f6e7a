namespace Studio.Game;

/// <summary>Asks for the shop.</summary>
public sealed class ShopDialogParameters : BaseDialogParams<ShopPurchaseResult>
{
    public ShopDialogParameters()
    {
        Result = new ShopPurchaseResult();
    }

    public ShoppingContext Context { get; init; }

    /// <summary>Where the player came from, for analytics.</summary>
    public string StatsSource { get; init; } = "";
}
