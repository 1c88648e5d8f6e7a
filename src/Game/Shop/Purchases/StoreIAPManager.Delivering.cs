using Google.Protobuf;

namespace Studio.Game;

// What was paid reaches the player: at once, or after a crash, a slow payment or a renewal.
public abstract partial class StoreIAPManager
{
    private const int SecondsBetweenTries = 30;

    /// <summary>What hangs on a payment besides the product's own goods. It is kept together with them.</summary>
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

    /// <summary>Looks for payments that nobody waits for, and celebrates them, and what rewarded play pays for a purchase, when the player is at home.</summary>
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

    /// <summary>What is ended there is in the player's record a moment later, and so on his other devices.</summary>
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
            _log.Info($"The store tells nothing of subscriptions: {e.Reason}");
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

    /// <param name="atOnce">Somebody waits for it; else what failed is tried again after a while.</param>
    private async Task DeliverUnfinished(bool atOnce)
    {
        foreach (var purchase in Store.GetUnfinished(Account))
        {
            if (!_deliveries.ContainsKey(purchase.TransactionId)
                && (atOnce || _nextTries.GetValueOrDefault(purchase.TransactionId) <= GameTime.Now)
                && await Deliver(purchase) is { Count: > 0 } grants)
            {
                _log.Info($"Delivered {purchase.TransactionId}, which was paid earlier");
                _arrived.AddRange(grants);
            }
        }
    }

    /// <summary>Gives what a payment was for; null when it could not be given. Asked again while it runs, it is the same delivery.</summary>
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
            _log.Info($"{purchase.ProductId} can't be delivered now; the store keeps it");
            return null;
        }

        if (GameState.Player.GrantedTransactions.Contains(purchase.TransactionId))
        {
            _log.Info($"{purchase.TransactionId} was given earlier");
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

    /// <summary>Reports a payment, once: when what it was for is given for good.</summary>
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
    /// The store forgets a payment only when the cloud has what it was for. Until then another device may go on without it, and the payment is
    /// given here again. The buyer doesn't wait for that.
    /// </summary>
    private Task Settle(StorePurchase purchase)
    {
        Store.MarkDelivered(purchase.TransactionId);
        return _settlements.TryGetValue(purchase.TransactionId, out var running) && !running.IsCompleted ? running
            : _settlements[purchase.TransactionId] = FinishWhenKept();

        async Task FinishWhenKept()
        {
            if (await ServiceLocator.SimulationManager.SaveToCloud() && Store.GetUnfinished(purchase.Account).Contains(purchase))
            {
                Store.Finish(purchase.TransactionId);
                Report(purchase);
            }
        }
    }

    /// <summary>A payment without a readable note is for the first product that is sold under its name.</summary>
    private PurchaseOrder ReadOrder(StorePurchase purchase)
    {
        PurchaseOrder order = new();
        try
        {
            order = PurchaseOrder.Parser.ParseFrom(ByteString.FromBase64(purchase.Note));
        }
        catch (Exception e) when (e is FormatException or InvalidProtocolBufferException)
        {
            _log.Info($"The note of {purchase.TransactionId} can't be read: {e.Message}");
        }

        if (order.EntityTemplateId == 0)
        {
            order.EntityTemplateId = _nativeMapping.GetValueOrDefault(purchase.ProductId)?[0].EntityTemplateId ?? 0;
        }

        return order;
    }

    /// <summary>
    /// The store and the player's record tell each other of the account's subscriptions: new ones, renewals and ends. So each device knows all of them, wherever
    /// they were bought, and whether they run.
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
