namespace Studio.Game;

public static partial class GameState
{
    /// <summary>The player's state in rewarded play. Null if the player doesn't take part, or until the service has responded.</summary>
    public static RewardedUser? RewardedUser => ServiceLocator.RewardedPlay.Me;

    /// <summary>The apps with offers for the player. Null if <see cref="RewardedUser"/> is null.</summary>
    public static RewardedAppCatalog? RewardedAppCatalog => ServiceLocator.RewardedPlay.Catalog;
}
