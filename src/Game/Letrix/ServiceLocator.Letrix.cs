/*
 * Offers typed access to two services; both properties only pass through Get and Set.
 */
namespace Studio.Game;

public static partial class ServiceLocator
{
    public static LetrixManager LetrixManager { get => Get<LetrixManager>(); set => Set(value); }

    public static DAWGManager DawgManager { get => Get<DAWGManager>(); set => Set(value); }
}
