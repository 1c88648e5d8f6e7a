namespace Studio.Game;

/// <summary>What brought the player to the shop.</summary>
public enum ShoppingContext
{
    Default,
    PremiumCurrency,
    Coins,
    Ads,
    OOR,
    MOTD,
}
