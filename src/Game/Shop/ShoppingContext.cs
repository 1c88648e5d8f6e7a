namespace Studio.Game;

/// <summary>The reason why the shop was opened.</summary>
public enum ShoppingContext
{
    Default,
    PremiumCurrency,
    Coins,
    Ads,
    OOR,
    MOTD,
}
