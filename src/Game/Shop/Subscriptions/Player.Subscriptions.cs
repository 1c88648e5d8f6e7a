namespace Studio.Game;

// Whether the player has a subscription or is treated like a subscriber.
public sealed partial class Player
{
    public const string SubscriptionOrderedFlag = "subscription_ordered";

    public Action<bool>? SubscriptionStatusChanged { get; set; }

    public Action<bool>? GratisStatusChanged { get; set; }

    public bool IsSubscriptionActive => ActiveSubscription is not null;

    /// <summary>True during the free trial of the subscription.</summary>
    public bool IsTrialActive =>
        ActiveSubscription is { Payments: 0, Configuration.FreePromotionDurationDays: >= 1 and var days, FirstCreated: { } created }
        && created.ToDateTime().AddDays(days) > GameApp.Current.Clock.UtcNow;

    /// <summary>
    /// True if the player has ordered Premium, but the store hasn't reported the result yet. Until then, the player sees no adverts and no competing
    /// offers.
    /// </summary>
    public bool AwaitsSubscription => GetFlag(SubscriptionOrderedFlag, 0) != 0;

    private Subscription? ActiveSubscription => Subscriptions?.GetActiveSubscription(GameConstants.MainSubscriptionGroupId);

    public void NotifySubscriptionStatusChanged() => SubscriptionStatusChanged?.Invoke(IsSubscriptionActive);

    /// <summary>Records the price and duration of the current subscription for analytics.</summary>
    public void LogSubscriptionDetails()
    {
        if (Subscriptions is null)
        {
            return;
        }

        var product = ActiveSubscription?.Configuration;
        Subscriptions.LastSubscriptionActive = product is not null;
        if (product is not null)
        {
            Subscriptions.LastSubscriptionMsrp = product.MsrpPennies;
            Subscriptions.LastSubscriptionDurationDays = product.SubscriptionDurationDays;
            Subscriptions.LastSubscriptionFreePromotionDays = product.FreePromotionDurationDays;
        }
    }

    /// <summary>Returns the player's latest subscription to a product, or null if there is none.</summary>
    public Subscription? GetLastActiveSubscriptionOfEt(EntityTemplate subscriptionEt) =>
        Subscriptions?.GetLastActiveSubscription(subscriptionEt.Components.Iap.SubscriptionGroupId, subscriptionEt.EntityTemplateId);

    /// <summary>Sets whether the account has the benefits of a subscription without paying for it.</summary>
    public void SetGratis(bool isGratis, DateTime currentTime)
    {
        GratisAccount = isGratis;
        if (isGratis)
        {
            SetSubscriberRewardClaimableOnDate(currentTime);
        }

        GratisStatusChanged?.Invoke(isGratis);
    }
}
