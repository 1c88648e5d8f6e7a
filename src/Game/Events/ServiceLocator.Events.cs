/*
 * Gives access to the shared ViewEventBus through the locator's generic Get and Set.
 */
namespace Studio.Game;

public static partial class ServiceLocator
{
    public static ViewEventBus ViewEvents { get => Get<ViewEventBus>(); set => Set(value); }
}
