using Google.Protobuf;

namespace Studio.Game;

// Delivers paid products: immediately, or later after a crash, a delayed payment or a renewal.
public abstract partial class StoreIAPManager
{
    private const int SecondsBetweenTries = 30;

    /// <summary>Further effects of a purchase, apart from the product's own grants. They are saved together with the grants.</summary>
    private static readonly Func<PurchaseOrder, IEnumerable<PlayerCommand>>[] _features =
    [
        IapPrizeWheelDialog.GetPurchaseCommands, LTOManager.GetPurchaseCommands, PiggyBankManager.GetPurchaseCommands,
        SkipItsOfferDialog.GetPurchaseCommands, ProgressiveIapManager.GetPurchaseCommands, RewardedPlayManager.GetPurchaseCommands,
    ];

    private readonly Dictionary<string, Task<List<Grant>?>> _deliveries = [];
    private readonly Dictionary<string, Task> _settlements = [];
    private readonly List<Grant> _arrived = [];
    private readonly Dictionary<string, DateTime> _nextTries = [];
    private DateTime _nextRefresh;
    private bool _isUpdating;

    public float UpdateFrequencySeconds => 1;

    /// <summary>
    /// Delivers payments that arrive later. When the player is on the home screen, celebrates them and any offers of rewarded play that they have
    /// completed.
    /// </summary>
    public void Update()
    {
        if (!_isBuying && !_isUpdating)
        {
            UpdateNow().WrapErrors();
        }
    }

    public async Task<bool> RecoverPurchases()
    {
        try
        {
            await DeliverUnfinished(atOnce: true);
            await RefreshSubscriptions();
            _log.Info("Restored purchases successfully");
            return true;
        }
        catch (StoreException e)
        {
            _log.Info($"Failed to restore transaction: {e.Reason}");
            return false;
        }
    }

    /// <summary>
    /// Shows the store's subscriptions. Afterwards the player record is updated with any cancellations, which also informs the player's other
    /// devices.
    /// </summary>
    public async Task ManageSubscriptions()
    {
        await Store.ShowSubscriptions(Account).UntilRestart();
        _nextRefresh = default;
    }

    private async Task UpdateNow()
    {
        _isUpdating = true;
        try
        {
            await DeliverUnfinished(atOnce: false);
            if (_nextRefresh <= GameTime.Now)
            {
                await RefreshSubscriptions();
            }
        }
        catch (StoreException e)
        {
            _log.Info($"Can't get the subscriptions from the store: {e.Reason}");
            _nextRefresh = GameTime.Now.AddMinutes(1);
        }
        finally
        {
            _isUpdating = false;
        }

        if (!GameState.LoadComplete || !LobbyScreenView.HasAttention)
        {
            return;
        }

        if (_arrived.Count > 0)
        {
            Grant[] grants = [.. _arrived];
            _arrived.Clear();
            ShopDialog.CelebrateGrants(grants);
        }
        else
        {
            await ServiceLocator.RewardedPlay.TryCelebrateIap();
        }
    }

    /// <param name="atOnce">True if a caller is waiting, so that failed deliveries are retried immediately.</param>
    private async Task DeliverUnfinished(bool atOnce)
    {
        foreach (var purchase in Store.GetUnfinished(Account))
        {
            if (!_deliveries.ContainsKey(purchase.TransactionId)
                && (atOnce || _nextTries.GetValueOrDefault(purchase.TransactionId) <= GameTime.Now)
                && await Deliver(purchase) is { Count: > 0 } grants)
            {
                _log.Info($"Delivered {purchase.TransactionId}, which had been paid but not delivered");
                _arrived.AddRange(grants);
            }
        }
    }

    /// <summary>
    /// Grants the contents of a payment. Returns null if this fails. If called again while running, returns the result of the same delivery.
    /// </summary>
    private async Task<List<Grant>?> Deliver(StorePurchase purchase)
    {
        string id = purchase.TransactionId;
        if (_deliveries.TryGetValue(id, out var running))
        {
            return await running;
        }

        try
        {
            return await (_deliveries[id] = DeliverNow(purchase));
        }
        finally
        {
            _deliveries.Remove(id);
            _nextTries[id] = GameTime.Now.AddSeconds(SecondsBetweenTries);
        }
    }

    private async Task<List<Grant>?> DeliverNow(StorePurchase purchase)
    {
        var order = ReadOrder(purchase);
        if (purchase.Account != Account || GameState.Player.GetEntityTemplateById(order.EntityTemplateId)?.Components?.Iap is null)
        {
            _log.Info($"Can't deliver {purchase.ProductId} now, so it stays pending in the store");
            return null;
        }

        if (GameState.Player.GrantedTransactions.Contains(purchase.TransactionId))
        {
            _log.Info($"{purchase.TransactionId} was already delivered");
            Settle(purchase).WrapErrors();
            return [];
        }

        List<Grant>? given = null;
        await ServiceLocator.SimulationManager.SaveTogether(async () =>
        {
            var results = await PlayerCommand.EnqueueTogether([
                ApplyTrustedPurchaseCommand.Create(order.EntityTemplateId, logGrants: true, order.Grants, purchase.TransactionId),
                .. _features.SelectMany(getCommands => getCommands(order))]);
            if (results[0].Successful)
            {
                given = [.. results.SelectMany(result => result.Given)];
                await KeepFinalGiftCommand.Create(purchase.TransactionId, given).Enqueue();
            }
        });
        if (given is not null)
        {
            Settle(purchase).WrapErrors();
        }

        return given;
    }

    /// <summary>Reports a payment to analytics. Called once, when its contents have been saved permanently.</summary>
    private void Report(StorePurchase purchase)
    {
        int etid = ReadOrder(purchase).EntityTemplateId;
        int pennies = GameState.Player.GetEntityTemplateById(etid)?.Components?.Iap?.MsrpPennies ?? 0;
        var (amount, currency) = _prices.GetValueOrDefault(etid) is { } price ? (price.Amount, price.Currency) : (pennies / 100m, "USD");
        ServiceLocator.Adjust.LogPurchase((double)amount, currency, purchase.TransactionId);
        ServiceLocator.Analytics.LogRevenue(ET.GetName(etid), pennies / 100.0, 1);
        if (pennies >= LargePurchasePennies)
        {
            ServiceLocator.Adjust.LogEvent(AdjustManager.purchase_5_plus);
        }
    }

    /// <summary>
    /// Finishes a payment at the store after its contents have been saved to the cloud. Until then, another device could continue without them, and
    /// the store must deliver the payment again. Runs in the background.
    /// </summary>
    private Task Settle(StorePurchase purchase)
    {
        return _settlements.TryGetValue(purchase.TransactionId, out var running) && !running.IsCompleted ? running
            : _settlements[purchase.TransactionId] = FinishWhenKept();

        async Task FinishWhenKept()
        {
            Store.MarkDelivered(purchase.TransactionId);
            if (await ServiceLocator.SimulationManager.SaveToCloud() && Store.GetUnfinished(purchase.Account).Contains(purchase))
            {
                Store.Finish(purchase.TransactionId);
                Report(purchase);
            }
        }
    }

    /// <summary>
    /// Returns the order stored with the payment. If it is missing or invalid, returns an order for the first product with this store id.
    /// </summary>
    private PurchaseOrder ReadOrder(StorePurchase purchase)
    {
        PurchaseOrder order = new();
        try
        {
            order = PurchaseOrder.Parser.ParseFrom(ByteString.FromBase64(purchase.Note));
        }
        catch (Exception e) when (e is FormatException or InvalidProtocolBufferException)
        {
            _log.Info($"Can't read the order data of {purchase.TransactionId}: {e.Message}");
        }

        if (order.EntityTemplateId == 0)
        {
            order.EntityTemplateId = _nativeMapping.GetValueOrDefault(purchase.ProductId)?[0].EntityTemplateId ?? 0;
        }

        return order;
    }

    /// <summary>
    /// Synchronizes the account's subscriptions between the store and the player record, including renewals and cancellations. As a result, each
    /// device knows all subscriptions, wherever they were bought.
    /// </summary>
    private async Task RefreshSubscriptions()
    {
        var now = GameTime.Now;
        var player = GameState.Player;
        var told = await Store.GetSubscriptions(Account, [.. FindKnown(player.Subscriptions)]).UntilRestart();
        foreach (var subscription in told)
        {
            var end = subscription.GetEnd(now);
            var terms = SubscriptionTerms.Of(subscription);
            var known = player.Subscriptions.ActiveSubscriptions.FirstOrDefault(s => s.SubscriptionId == subscription.Id);
            if (_nativeMapping.GetValueOrDefault(subscription.ProductId)?[0] is not { } et
                || (known is null ? !subscription.IsActive(now) : known.ExpiresOn?.Seconds == new DateTimeOffset(end).ToUnixTimeSeconds() && subscription.IsActive(now) && terms.Equals(known.Terms)))
            {
                continue;
            }

            bool isNew = player.Subscriptions.Find(subscription.Id) is null;
            string plan = player.GetLastActiveSubscriptionOfEt(et)?.SubscriptionDetailsKey ?? "";
            await ActivateSubscriptionCommand.Create(et.EntityTemplateId, end, plan, subscription.Id, subscription.CountPayments(now), terms).Enqueue();
            if (isNew)
            {
                ServiceLocator.Analytics.LogSubscriptionBegin(et.Components.Iap, ET.GetName(et.EntityTemplateId));
            }
        }

        bool isPending = Store.FindOrderedSubscription(Account) is not null;
        if (player.AwaitsSubscription != isPending)
        {
            await SetFlagCommand.Create(Player.SubscriptionOrderedFlag, isPending ? 1 : 0).Enqueue();
        }

        ReadFreeDays();
        GameState.HasVerifiedSubscriptionStatus = true;
        _nextRefresh = told.Where(s => s.IsActive(now)).Select(s => s.GetEnd(now)).Append(isPending ? now.AddMinutes(1) : now.AddHours(1)).Min();
    }

    private IEnumerable<StoreSubscription> FindKnown(SubscriptionState subscriptions) =>
        subscriptions.ActiveSubscriptions.Concat(subscriptions.InactiveSubscriptions)
            .Select(s => _prices.GetValueOrDefault(s.EntityTemplateId) is { } price ? s.Terms?.ToStore(s.SubscriptionId, price.ProductId, Account) : null).OfType<StoreSubscription>();
}
