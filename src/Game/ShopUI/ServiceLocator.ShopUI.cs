/*
 * Gives the shop's services typed access through the locator's generic Get and Set.
 */
namespace Studio.Game;

public static partial class ServiceLocator
{
    public static PurchaseFlow Purchases { get => Get<PurchaseFlow>(); set => Set(value); }

    public static ForcedOfferManager ForcedOfferManager { get => Get<ForcedOfferManager>(); set => Set(value); }
}
