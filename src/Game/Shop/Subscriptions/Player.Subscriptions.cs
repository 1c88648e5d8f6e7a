namespace Studio.Game;

// Whether the player pays for a subscription, or is treated as if.
public sealed partial class Player
{
    public const string SubscriptionOrderedFlag = "subscription_ordered";

    public Action<bool>? SubscriptionStatusChanged { get; set; }

    public Action<bool>? GratisStatusChanged { get; set; }

    public bool IsSubscriptionActive => ActiveSubscription is not null;

    /// <summary>The subscription is still in its free days.</summary>
    public bool IsTrialActive =>
        ActiveSubscription is { Payments: 0, Configuration.FreePromotionDurationDays: >= 1 and var days, FirstCreated: { } created }
        && created.ToDateTime().AddDays(days) > GameApp.Current.Clock.UtcNow;

    /// <summary>The player has ordered Premium, and the store hasn't said yet what has come of it. Until then he is offered nothing in its place, and sees no adverts.</summary>
    public bool AwaitsSubscription => GetFlag(SubscriptionOrderedFlag, 0) != 0;

    private Subscription? ActiveSubscription => Subscriptions?.GetActiveSubscription(GameConstants.MainSubscriptionGroupId);

    public void NotifySubscriptionStatusChanged() => SubscriptionStatusChanged?.Invoke(IsSubscriptionActive);

    /// <summary>Keeps what the current subscription costs and how long it runs, for reports.</summary>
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

    /// <summary>The player's last subscription of a product, or null.</summary>
    public Subscription? GetLastActiveSubscriptionOfEt(EntityTemplate subscriptionEt) =>
        Subscriptions?.GetLastActiveSubscription(subscriptionEt.Components.Iap.SubscriptionGroupId, subscriptionEt.EntityTemplateId);

    /// <summary>Treats the account as subscribed, without payment, or ends that.</summary>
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
