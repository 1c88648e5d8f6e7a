/*
 * Gives the economy's managers typed properties over the locator's shared Get and Set.
 */
namespace Studio.Game;

public static partial class ServiceLocator
{
    public static IIAPManager IapManager { get => Get<IIAPManager>(); set => Set(value); }

    public static ShopManager ShopManager { get => Get<ShopManager>(); set => Set(value); }
}
