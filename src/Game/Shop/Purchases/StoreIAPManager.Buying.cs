/*
 * Runs the two purchase paths, consumables and subscriptions. Both look up the store price by
 * template id, open the payment sheet through Buy, and fill one props dictionary step by step, so
 * later statistics also carry the earlier values. A consumable is granted through Deliver under
 * its transaction id, while a subscription is activated by RefreshSubscriptions, which reads the
 * store's state. Store failures arrive as StoreException and become a failed result or false.
 */
using Google.Protobuf;

namespace Studio.Game;

// Purchases started by the player.
public abstract partial class StoreIAPManager
{
    /// <summary>
    /// Report compares this with the list price, so a product at 500 or more also logs
    /// purchase_5_plus.
    /// </summary>
    private const int LargePurchasePennies = 500;
    /// <summary>
    /// Update checks this too and starts no background delivery while a purchase runs.
    /// </summary>
    private bool _isBuying;

    public async Task<PurchaseResult> PurchaseConsumable(
        EntityTemplate et, string location, List<Grant>? purchaseGrants = null, PurchaseOrder? order = null)
    {
        var props = Describe(et, location);
        if (!_prices.TryGetValue(et.EntityTemplateId, out var price))
        {
            _log.Info($"purchase failed ProductMapping unset for et {ET.GetName(et.EntityTemplateId)}");
            Stats.Count(StatsAction.iap_transaction_failed_no_mapping, props);
            return new() { ErrorReason = nameof(StatsAction.iap_transaction_failed_no_mapping) };
        }

        // Works on a clone, because the product id and the extra grants are written into it and
        // the caller's order must stay unchanged.
        order = order?.Clone() ?? new();
        order.EntityTemplateId = et.EntityTemplateId;
        order.Grants.Add(purchaseGrants ?? []);
        AddPrice(props, price);
        Stats.Count(StatsAction.iap_transaction_initiated, props);
        StorePurchase purchase;
        try
        {
            // The order travels with the payment as text, so that ReadOrder can restore the
            // product and extra grants even after a restart.
            purchase = await Buy(price.ProductId, order.ToByteString().ToBase64());
        }
        catch (StoreException e)
        {
            AddError(props, e);
            Stats.Count(StatsAction.iap_transaction_failed, props);
            return new() { ErrorReason = e.Reason };
        }

        props[StatsProp.tx_id] = purchase.TransactionId;
        Stats.Count(StatsAction.iap_transaction_completed, props);
        // Null means nothing was granted; the payment stays unfinished at the store and Update
        // tries again after 30 seconds. An empty list means it had already been delivered, which
        // counts as success.
        if (await Deliver(purchase) is not { } grants)
        {
            props[StatsProp.tx_error] = "GrantFailed";
            Stats.Count(StatsAction.iap_transaction_failed, props);
            return new() { ErrorReason = "GrantFailed" };
        }

        ServiceLocator.ViewEvents.RaiseEvent(new ViewEvent { IapPurchase = new() { IsSubscription = false } });
        return new() { Successful = true, Grants = grants };
    }

    public async Task<bool> PurchaseSubscription(EntityTemplate et, string location)
    {
        var props = Describe(et, location);
        props[StatsProp.duration_days] = et.Components.Iap.NativeDuration;
        props[StatsProp.trial_duration_days] = et.Components.Iap.NativePromotionDuration;
        if (!_prices.TryGetValue(et.EntityTemplateId, out var price))
        {
            _log.Info($"purchase failed ProductMapping unset for et {ET.GetName(et.EntityTemplateId)}");
            Stats.Count(StatsAction.subscription_transaction_failed_no_mapping, props);
            return false;
        }

        AddPrice(props, price);
        Stats.Count(StatsAction.subscription_transaction_initiated, props);
        try
        {
            props[StatsProp.tx_id] = (await Buy(price.ProductId, "")).TransactionId;

            // If the store is unavailable now, retry soon instead of in an hour. Until then, no offers are shown that would compete with the new
            // subscription.
            _nextRefresh = default;
            GameState.HasVerifiedSubscriptionStatus = false;
            // Must come before the refresh, which clears the flag once the store reports no
            // pending order. If the refresh throws, the flag stays set.
            await NoteOrder();
            await RefreshSubscriptions();
        }
        catch (StoreException e)
        {
            // For these two reasons an order may still be open, so it is noted and the next Update
            // refreshes at once.
            if (e.Reason is StoreException.PaymentPending or StoreException.ExistingPurchasePending)
            {
                _nextRefresh = default;
                await NoteOrder();
            }

            AddError(props, e);
            Stats.Count(StatsAction.subscription_transaction_failed, props);
            return false;
        }

        // Payment alone isn't enough: the player record must now hold an active subscription of
        // this group.
        if (!GameState.Player.Subscriptions.HasActiveSubscription(et.Components.Iap.SubscriptionGroupId))
        {
            props[StatsProp.tx_error] = "ActivateCommandFailed";
            Stats.Count(StatsAction.subscription_transaction_failed, props);
            return false;
        }

        ServiceLocator.Adjust.LogEvent(AdjustManager.sub_buy);
        Stats.Count(StatsAction.subscription_transaction_completed, props);
        ServiceLocator.ViewEvents.RaiseEvent(new ViewEvent { IapPurchase = new() { IsSubscription = true } });
        return true;
    }

    /// <summary>Records that a subscription was ordered. This is kept across restarts until the store reports the result.</summary>
    private static Task NoteOrder() => SetFlagCommand.Create(Player.SubscriptionOrderedFlag, 1).Enqueue();

    /// <summary>
    /// Starts the properties shared by both paths. The list price is converted from pennies, so 499
    /// is reported as 4.99.
    /// </summary>
    private static Dictionary<StatsProp, object?> Describe(EntityTemplate et, string location) => new()
    {
        [StatsProp.entity_template_name] = ET.GetName(et.EntityTemplateId),
        [StatsProp.trigger] = location,
        [StatsProp.msrp] = et.Components.Iap.MsrpPennies / 100.0,
    };

    private static void AddPrice(Dictionary<StatsProp, object?> props, StorePrice price)
    {
        props[StatsProp.product_id] = price.ProductId;
        props[StatsProp.local_price] = (double)price.Amount;
        props[StatsProp.local_currency] = price.Currency;
    }

    private static void AddError(Dictionary<StatsProp, object?> props, StoreException error)
    {
        _log.Info($"Native purchase returned {error.Reason}");
        props[StatsProp.tx_error] = error.Reason;
        props[StatsProp.tx_error_message] = error.Message;
        props[StatsProp.tx_error_code] = -1;
    }

    /// <summary>Opens the store's payment sheet, only one at a time. First delivers earlier payments that are still pending.</summary>
    private async Task<StorePurchase> Buy(string productId, string note)
    {
        // Throws instead of waiting, so that both callers handle it like a store failure.
        if (_isBuying)
        {
            throw new StoreException(StoreException.ExistingPurchasePending);
        }

        _isBuying = true;
        Trace.SetSupressSuspend(true);
        try
        {
            await DeliverUnfinished(atOnce: true);
            return await Store.Purchase(productId, Account, note).UntilRestart();
        }
        finally
        {
            // Runs after exceptions too; otherwise later purchases would be refused and Update
            // would stop delivering.
            Trace.SetSupressSuspend(false);
            _isBuying = false;
        }
    }
}
