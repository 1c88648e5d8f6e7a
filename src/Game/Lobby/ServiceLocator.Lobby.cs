/*
 * Gives the lobby's feature-unlocking manager a typed property over Get and Set.
 */
namespace Studio.Game;

public static partial class ServiceLocator
{
    public static FtueUnlockingFeaturesManager FtueUnlockingFeaturesManager { get => Get<FtueUnlockingFeaturesManager>(); set => Set(value); }
}
