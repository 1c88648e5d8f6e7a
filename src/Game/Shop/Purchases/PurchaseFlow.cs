namespace Studio.Game;

/// <summary>
/// The one way from a tap on a price to the goods, for the shop and for every offer. One purchase runs at a time, whoever began it: of
/// two taps one buys. A dialog awaits <see cref="Buy"/>, celebrates what it gives, and closes. What may lead to the store itself, as the
/// question for a Skip-It does, comes before, never inside.
/// </summary>
public sealed class PurchaseFlow
{
    private static readonly Logger _log = Logger.For<PurchaseFlow>();

    /// <summary>Dialogs that sell don't close meanwhile.</summary>
    public bool IsBuying { get; private set; }

    /// <summary>Buys a product in the store. Gives what came of it; null when nothing was bought, of which the player has then heard.</summary>
    public Task<PurchaseResult?> Buy(StoreOrder order) => Alone(() => BuyNow(order));

    /// <summary>Runs a purchase unless another one runs, which gives null.</summary>
    public async Task<T?> Alone<T>(Func<Task<T?>> purchase)
    {
        if (IsBuying)
        {
            return default;
        }

        IsBuying = true;
        try
        {
            return await purchase();
        }
        finally
        {
            IsBuying = false;
        }
    }

    private static async Task<PurchaseResult?> BuyNow(StoreOrder order)
    {
        if (!await ShopDialog.CheckIAPNotLoaded(order.Item))
        {
            return null;
        }

        order.Begun?.Invoke();
        if (GameState.Player.GetEntityTemplateById(order.ProductEtid) is not { } product)
        {
            _log.Error($"Couldn't find an entity template by id {order.ProductEtid}");
            return null;
        }

        if (product.Components?.Iap is not { } iap)
        {
            _log.Error($"{order.ProductEtid} was not a valid IAP et");
            return null;
        }

        if (iap.SubscriptionGroupId.Length > 0)
        {
            await AlertDialog.Display(Loc.alize("no_subscription_here_header"), Loc.alize("no_subscription_here_body"), systemLayer: true);
            return null;
        }

        var result = await Ask(product, order);
        if (result.Successful)
        {
            return result;
        }

        _log.Info($"Failed to purchase: {result.ErrorReason}");
        if (order.TellsOfCancelling && result.ErrorReason == PurchaseResult.UserCancelled)
        {
            await AlertDialog.Display(Loc.alize("purchasecancelled_header"), Loc.alize("purchasecancelled_body"), systemLayer: true);
        }

        return null;
    }

    /// <summary>The loading screen covers the game while the store is asked, however that ends.</summary>
    private static Task<PurchaseResult> Ask(EntityTemplate product, StoreOrder order) => LoadingScreen.During(
        Loc.alize(LocalizationSheet.Shop, "processing_order"),
        () => ServiceLocator.IapManager.PurchaseConsumable(product, order.Source, [.. order.ExtraGrants], order.Order),
        leadsOn: result => result.Successful);
}
