/*
 * Brings paid products and subscriptions into the player's record, also when nobody waits at a
 * purchase. Update starts UpdateNow, which works through the store's unfinished payments,
 * refreshes subscriptions once _nextRefresh is due and celebrates what has gathered in _arrived. A
 * payment goes through Deliver, which shares one task per transaction, to DeliverNow: check,
 * grant, save, and only then finish at the store. RecoverPurchases takes the same two steps on
 * demand and leaves its grants in _arrived for a later UpdateNow.
 */
using Google.Protobuf;

namespace Studio.Game;

// What was paid reaches the player: at once, or after a crash, a slow payment or a renewal.
public abstract partial class StoreIAPManager
{
    /// <summary>
    /// Keyed by transaction id. An entry also tells DeliverUnfinished that another caller has taken
    /// the payment and handles its grants.
    /// </summary>
    private readonly Dictionary<string, Task<List<Grant>?>> _deliveries = [];
    private readonly List<Grant> _arrived = [];
    /// <summary>
    /// Starts at the earliest date, so the first UpdateNow asks for subscriptions at once.
    /// </summary>
    private DateTime _nextRefresh;
    private bool _isUpdating;

    public float UpdateFrequencySeconds => 1;

    /// <summary>Looks for payments that nobody waits for, and celebrates them when the player is at home.</summary>
    public void Update()
    {
        // UpdateNow raises _isUpdating before it first awaits, so a slow store can't make two
        // updates overlap.
        if (!_isBuying && !_isUpdating)
        {
            UpdateNow().WrapErrors();
        }
    }

    public async Task<bool> RecoverPurchases()
    {
        try
        {
            await DeliverUnfinished();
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

    private async Task UpdateNow()
    {
        _isUpdating = true;
        try
        {
            await DeliverUnfinished();
            if (_nextRefresh <= GameTime.Now)
            {
                await RefreshSubscriptions();
            }
        }
        catch (StoreException e)
        {
            _log.Info($"The store tells nothing of subscriptions: {e.Reason}");
            // Without a later time the refresh would stay due, and the next update would ask the
            // failing store again.
            _nextRefresh = GameTime.Now.AddMinutes(1);
        }
        finally
        {
            _isUpdating = false;
        }

        // Grants wait until the lobby is in view without a dialog. They are copied first, so
        // clearing the list doesn't empty what the dialog gets.
        if (_arrived.Count > 0 && GameState.LoadComplete && !ServiceLocator.UI.IsDialogOpen
            && ServiceLocator.UI.ActiveScene?.GetActiveScreenView() is LobbyScreenView)
        {
            Grant[] grants = [.. _arrived];
            _arrived.Clear();
            ShopDialog.CelebrateGrants(grants);
        }
    }

    private async Task DeliverUnfinished()
    {
        foreach (var purchase in Store.GetUnfinished(Account))
        {
            if (!_deliveries.ContainsKey(purchase.TransactionId) && await Deliver(purchase) is { } grants)
            {
                _log.Info($"Delivered {purchase.TransactionId}, which was paid earlier");
                _arrived.AddRange(grants);
            }
        }
    }

    /// <summary>Gives what a payment was for; null when it could not be given. Asked again while it runs, it is the same delivery.</summary>
    private Task<List<Grant>?> Deliver(StorePurchase purchase)
    {
        if (!_deliveries.TryGetValue(purchase.TransactionId, out var delivery))
        {
            _deliveries[purchase.TransactionId] = delivery = DeliverNow(purchase);
        }

        return delivery;
    }

    private async Task<List<Grant>?> DeliverNow(StorePurchase purchase)
    {
        var order = ReadOrder(purchase);
        if (purchase.Account != Account || GameState.Player.GetEntityTemplateById(order.EntityTemplateId)?.Components?.Iap is null)
        {
            _log.Info($"{purchase.ProductId} can't be delivered now; the store keeps it");
            return null;
        }

        // Reached when the grant was saved but the game stopped before Finish. Only the finish is
        // made up for, so nothing is given twice.
        if (GameState.Player.GrantedTransactions.Contains(purchase.TransactionId))
        {
            _log.Info($"{purchase.TransactionId} was given and saved by an earlier run of the game");
            Store.Finish(purchase.TransactionId);
            return [];
        }

        // The purchase must stay first, because results[0] is read below as its outcome.
        var results = await PlayerCommand.EnqueueTogether([
            ApplyTrustedPurchaseCommand.Create(order.EntityTemplateId, logGrants: true, order.Grants, purchase.TransactionId),
            .. ServiceLocator.LTO.GetPurchaseCommands(order.LtoEntityTemplateId, order.EntityTemplateId),
            .. order.ProgressiveStep is { } step ? [new PlayerCommand { ClaimNextProgressiveIapRewards = step }] : Array.Empty<PlayerCommand>()]);
        if (!results[0].Successful)
        {
            return null;
        }

        // Finishing before a successful save could lose a paid product in a crash. If saving
        // fails, the payment stays unfinished, yet the grants are still returned.
        if (await ServiceLocator.SimulationManager.Save())
        {
            Store.Finish(purchase.TransactionId);
        }

        return [.. results[0].GenericGrantsCommandResult?.Grants ?? []];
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

        // Id 0 covers a note that failed to parse and one that names no product. A product without
        // a mapping leaves it at 0.
        if (order.EntityTemplateId == 0)
        {
            order.EntityTemplateId = _nativeMapping.GetValueOrDefault(purchase.ProductId)?[0].EntityTemplateId ?? 0;
        }

        return order;
    }

    /// <summary>Takes over what the store says of the account's subscriptions: new ones, renewals and ends.</summary>
    private async Task RefreshSubscriptions()
    {
        var now = GameTime.Now;
        var told = await Store.GetSubscriptions(Account);
        var player = GameState.Player;
        foreach (var subscription in told)
        {
            var end = subscription.GetEnd(now);
            var known = player.Subscriptions.ActiveSubscriptions.FirstOrDefault(s => s.SubscriptionId == subscription.Id);
            // Skips unmapped products, unknown subscriptions that don't run, and known ones that
            // run with an unchanged end. If the record ends on day 30 and the store says day 60,
            // the command below is sent; it is also sent when the end is the same but the
            // subscription no longer runs.
            if (_nativeMapping.GetValueOrDefault(subscription.ProductId)?[0] is not { } et
                || (known is null ? !subscription.IsActive(now) : known.ExpiresOn?.ToDateTime() == end && subscription.IsActive(now)))
            {
                continue;
            }

            string plan = player.GetLastActiveSubscriptionOfEt(et)?.SubscriptionDetailsKey ?? "";
            await ActivateSubscriptionCommand.Create(et.EntityTemplateId, end, plan, subscription.Id).Enqueue();
            if (known is null)
            {
                ServiceLocator.Analytics?.LogSubscriptionBegin(ET.GetName(et.EntityTemplateId), et.Components.Iap.MsrpPennies);
            }
        }

        // What the store has forgotten ends with its paid time.
        foreach (var forgotten in player.Subscriptions.ActiveSubscriptions
            .Where(s => s.SubscriptionId.Length > 0 && s.ExpiresOn?.ToDateTime() <= now && !told.Any(other => other.Id == s.SubscriptionId)).ToList())
        {
            // Sends the recorded end again, which has passed by now. ToList makes a copy, so the
            // command may change the active list during the loop.
            await ActivateSubscriptionCommand.Create(
                forgotten.EntityTemplateId, forgotten.ExpiresOn.ToDateTime(), forgotten.SubscriptionDetailsKey, forgotten.SubscriptionId).Enqueue();
        }

        GameState.HasVerifiedSubscriptionStatus = true;
        // The next look comes when the first active subscription ends, but within the hour: ends
        // in 20 minutes and in 3 days give 20 minutes.
        _nextRefresh = told.Where(s => s.IsActive(now)).Select(s => s.GetEnd(now)).Append(now.AddHours(1)).Min();
    }
}
