namespace Studio.Game;

/// <summary>Parameters of <see cref="ShopDialog"/>.</summary>
public sealed class ShopDialogParameters : BaseDialogParams<ShopPurchaseResult>
{
    public ShopDialogParameters()
    {
        Result = new ShopPurchaseResult();
    }

    public ShoppingContext Context { get; init; }

    /// <summary>Where in the game the shop was opened, for analytics.</summary>
    public string StatsSource { get; init; } = "";
}
