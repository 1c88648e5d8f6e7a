using Studio.Engine;

namespace Studio.Game;

// Buys shop items for money or gems.
public sealed partial class ShopDialog
{
    private const string Source = "shop";
    private static readonly Logger _log = Logger.For<ShopDialog>();

    /// <summary>Buys an item for money. Returns true if the player has received it.</summary>
    public async Task<bool> BeginIAPPurchase(ShopViewItem item)
    {
        int etid = item.ShopItem.IapEntityTemplateId;
        string name = ET.GetName(etid);
        bool hasBegun = false;
        var result = await ServiceLocator.Purchases.Buy(new StoreOrder(etid, Source)
        {
            Item = item,
            Order = LTOManager.Order(item.ShopItem.LtoEntityTemplateId),
            TellsOfCancelling = true,
            Begun = () =>
            {
                hasBegun = true;
                Stats.Count(StatsAction.shop_begin_iap_purchase, (StatsProp.item_id, item.ShopItem.ItemId));
                Trace.Log("Begin IAP " + name);
                _log.Info($"Beginning IAP purchase of {etid}");
            },
        });
        if (result is null)
        {
            if (hasBegun)
            {
                Trace.Log("Failed IAP " + name);
            }

            return false;
        }

        Trace.Log("Successful IAP " + name);
        Bought(result.Grants ?? []);
        return true;
    }

    /// <summary>Buys an item for gems. Returns true if the player has received it.</summary>
    public async Task<bool> BeginPurchase(ShopViewItem item)
    {
        var given = await ServiceLocator.Purchases.Alone(() => Purchase(item));
        if (given is null)
        {
            this.Live()?.ReRenderView();
            return false;
        }

        Bought(given);
        return true;
    }

    /// <summary>Buys an item of the main shop for gems or another resource. Returns its contents, or null if it wasn't bought.</summary>
    /// <param name="cantAfford">Called if the player can't afford the item.</param>
    public static async Task<IList<Grant>?> BuyForGems(ShopViewItem item, Func<IList<Requirement>, Task> cantAfford)
    {
        Stats.Count(StatsAction.shop_begin_currency_purchase, (StatsProp.item_id, item.ShopItem.ItemId));
        var price = item.ShopItem.GetCost(GameState.Player);
        if (price is null)
        {
            return null;
        }

        if (!ServiceLocator.Requirements.CheckRequirements(price, GameState.Player, GameTime.Now))
        {
            await cantAfford(price);
            return null;
        }

        _log.Info($"Beginning purchase of {item.ShopItem.ItemId}");
        var result = await PurchaseShopItemCommand.Create(item.ShopItem, KnownETs.MainShopEtid).Enqueue();
        return result.Successful ? [.. result.Given] : null;
    }

    private Task<IList<Grant>?> Purchase(ShopViewItem item)
    {
        Trace.Log("Shop Purchase " + item.ShopItem.ItemId);
        return BuyForGems(item, OfferGems);
    }

    private async Task OfferGems(IList<Requirement> price)
    {
        if (await AlertDialog.DisplayOutOfPremium(price))
        {
            this.Live()?.ScrollTo(ShopManager.ShopTabIap);
        }
    }

    private void Bought(IList<Grant> grants)
    {
        CelebrateGrants(grants);
        _result.DidPurchase = true;
        this.Live()?.ReRenderView();
    }
}
