namespace Studio.Game;

// Tracks how much the player has spent, based on list prices.
public sealed partial class Player
{
    /// <summary>Counts a purchase.</summary>
    public void TrackPurchase(EntityTemplate et)
    {
        IncrementCounter(COUNTER_PURCHASED_PREFIX + EntityTemplateManager.GetEntityTemplateName(et), 1);
        LifetimeSpendCents += et.Components.Iap.MsrpPennies;
    }

    /// <summary>Counts and reports a paid billing period of a subscription.</summary>
    public void TrackSubscriptionPurchase(int etid)
    {
        if (GetEntityTemplateById(etid) is not { Components.Iap: { } product } et)
        {
            _log.Error($"Couldn't track subsciption purchase for missing entity template by id {etid}");
            return;
        }

        string productId = EntityTemplateManager.GetEntityTemplateName(et);
        double amount = product.MsrpPennies / 100.0;
        ServiceLocator.Analytics.LogRevenue(productId, amount, 1);
        Stats.Count(
            StatsAction.subscription_estimated_spend,
            (StatsProp.entity_template_name, productId),
            (StatsProp.msrp, amount),
            (StatsProp.duration_days, product.SubscriptionDurationDays),
            (StatsProp.trial_duration_days, product.NativePromotionDuration));
        ServiceLocator.Adjust.LogSubscriptionRevenue(amount, "USD");
        LifetimeSpendSubscriptionCents += product.MsrpPennies;
    }

    public int GetIAPPurchaseCount() =>
        Counters.Where(c => c.Key.StartsWith(COUNTER_PURCHASED_PREFIX, StringComparison.Ordinal)).Sum(c => c.Value);

    public int GetTotalLifetimeSpendCents() => LifetimeSpendCents + LifetimeSpendSubscriptionCents;

    public float GetTotalLifetimeSpendDollars() => GetTotalLifetimeSpendCents() / 100f;

    public float GetTotalLifetimeIapSpendDollars() => LifetimeSpendCents / 100f;

    public float GetTotalLifetimeSubscriptionSpendDollars() => LifetimeSpendSubscriptionCents / 100f;

    public double GetTotalLifetimeAdsRevDollars() => LifetimeAdsRevDollars;

    /// <summary>Returns the sum of the player's payments and the ad revenue from the player.</summary>
    public float GetTotalLifetimeValueDollars() => GetTotalLifetimeSpendDollars() + (float)GetTotalLifetimeAdsRevDollars();

    /// <summary>
    /// Returns a short summary of the player's spending for support requests: purchases, subscriptions, and an "s" if a subscription is active.
    /// </summary>
    public string GetRevCode() =>
        $"({WholeDollars(LifetimeSpendCents)}-{WholeDollars(LifetimeSpendSubscriptionCents)}{(IsSubscriptionActive ? "s" : "")})";

    private static int WholeDollars(int cents) => (int)Math.Ceiling(cents / 100.0);
}
