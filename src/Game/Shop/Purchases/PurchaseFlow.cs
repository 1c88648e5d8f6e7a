namespace Studio.Game;

/// <summary>
/// Handles all purchases of the shop and of offers. Only one runs at a time, so that a double tap buys only once. Dialogs await <see cref="Buy"/>,
/// celebrate the result, and close. Anything that may itself open the store, such as the offer of a Skip-It, must run before a purchase, never inside
/// it.
/// </summary>
public sealed class PurchaseFlow
{
    private static readonly Logger _log = Logger.For<PurchaseFlow>();

    /// <summary>True during a purchase. Selling dialogs stay open until it has finished.</summary>
    public bool IsBuying { get; private set; }

    /// <summary>Buys a product in the store. Returns null if nothing was bought. The player has then already been told the reason.</summary>
    public Task<PurchaseResult?> Buy(StoreOrder order) => Alone(() => BuyNow(order));

    /// <summary>Runs a purchase. Returns null if another one is already running.</summary>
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

    /// <summary>Shows the loading screen until the store has responded.</summary>
    private static Task<PurchaseResult> Ask(EntityTemplate product, StoreOrder order) => LoadingScreen.During(
        Loc.alize(LocalizationSheet.Shop, "processing_order"),
        () => ServiceLocator.IapManager.PurchaseConsumable(product, order.Source, [.. order.ExtraGrants], order.Order),
        leadsOn: result => result.Successful);
}
