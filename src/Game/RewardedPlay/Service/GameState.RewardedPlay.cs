namespace Studio.Game;

public static partial class GameState
{
    /// <summary>The player in rewarded play; null for who doesn't take part, and before the service has answered.</summary>
    public static RewardedUser? RewardedUser => ServiceLocator.RewardedPlay.Me;

    /// <summary>The apps whose offers the player can complete; null without <see cref="RewardedUser"/>.</summary>
    public static RewardedAppCatalog? RewardedAppCatalog => ServiceLocator.RewardedPlay.Catalog;
}
