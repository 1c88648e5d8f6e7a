namespace Studio.Game;

public static partial class ServiceLocator
{
    public static CollectionLevelManager CollectionLevelManager { get => Get<CollectionLevelManager>(); set => Set(value); }

    public static MegaRewardsManager MegaRewards { get => Get<MegaRewardsManager>(); set => Set(value); }
}
