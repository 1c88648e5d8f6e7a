using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>The player's subscriptions. Each stays active until the store reports its end, even if its expiry date has passed.</summary>
public sealed partial class SubscriptionState
{
    private static readonly Logger _log = Logger.For<SubscriptionState>();

    public Player? Owner { get; private set; }

    /// <summary>Sets the owner of the subscriptions, whose content contains their products.</summary>
    public void Init(Player owner)
    {
        Owner = owner;
        foreach (var subscription in ActiveSubscriptions.Concat(InactiveSubscriptions))
        {
            subscription.Owner = owner;
        }
    }

    /// <summary>Returns the first active subscription of a group, or null if there is none.</summary>
    public Subscription? GetActiveSubscription(string groupId) => ActiveSubscriptions.FirstOrDefault(s => DoesSubMatchesParams(s, groupId, 0));

    public bool HasActiveSubscription(string groupId) => GetActiveSubscription(groupId) is not null;

    /// <summary>Returns whether a subscription belongs to a group and a product. If the product id is 0 or less, only the group is checked.</summary>
    public bool DoesSubMatchesParams(Subscription sub, string groupId, int etid) =>
        sub.Configuration?.SubscriptionGroupId == groupId && (etid <= 0 || sub.EntityTemplateId == etid);

    /// <summary>Returns the first active subscription that matches, or else the inactive one that expired last.</summary>
    public Subscription? GetLastActiveSubscription(string groupId, int etid) =>
        ActiveSubscriptions.FirstOrDefault(s => DoesSubMatchesParams(s, groupId, etid))
        ?? InactiveSubscriptions.Where(s => DoesSubMatchesParams(s, groupId, etid)).MaxBy(s => s.ExpiresOn);

    /// <summary>
    /// Merges the subscriptions with those in another copy of the player record. The result is the same whichever copy is kept, and however often
    /// they are merged.
    /// </summary>
    internal void Join(SubscriptionState other)
    {
        foreach (var theirs in other.ActiveSubscriptions.Concat(other.InactiveSubscriptions).Where(s => s.SubscriptionId.Length > 0))
        {
            bool hasEnded = other.InactiveSubscriptions.Contains(theirs);
            if (Find(theirs.SubscriptionId) is not { } mine)
            {
                (hasEnded ? InactiveSubscriptions : ActiveSubscriptions).Add(theirs.Clone());
                continue;
            }

            // The copy with the later expiry date is more recent. If the dates are equal, it is the copy in which the subscription has ended.
            if ((theirs.ExpiresOn?.Seconds ?? 0, hasEnded).CompareTo((mine.ExpiresOn?.Seconds ?? 0, InactiveSubscriptions.Contains(mine))) > 0)
            {
                _ = ActiveSubscriptions.Remove(mine) || InactiveSubscriptions.Remove(mine);
                mine.ExpiresOn = theirs.ExpiresOn?.Clone();
                (hasEnded ? InactiveSubscriptions : ActiveSubscriptions).Add(mine);
            }

            mine.JoinTerms(theirs);
        }
    }

    /// <summary>Returns a subscription by the store's id, or null if there is none. Active ones take precedence.</summary>
    internal Subscription? Find(string id) => ActiveSubscriptions.Concat(InactiveSubscriptions).FirstOrDefault(s => s.SubscriptionId == id);

    /// <summary>Records a new subscription or a renewal, as reported by the store.</summary>
    /// <param name="expiresTime">The end of the paid period in Unix seconds.</param>
    /// <param name="subscriptionDetailsKey">The key of the subscriber's reward plan.</param>
    /// <param name="subscriptionId">The store's id of the subscription, or empty.</param>
    /// <param name="payments">The total number of payments, or null if unknown.</param>
    /// <param name="terms">The data from which every device can calculate the end of the subscription, or null if unknown.</param>
    /// <returns>The subscription, or null if the expiry date is out of range, because the player record couldn't be saved with it.</returns>
    public Subscription? ActivateSubscription(
        int entityTemplateId, long expiresTime, string subscriptionDetailsKey, string subscriptionId, DateTime now, int? payments = null, SubscriptionTerms? terms = null)
    {
        if (expiresTime < DateTimeOffset.MinValue.ToUnixTimeSeconds() || expiresTime > DateTimeOffset.MaxValue.ToUnixTimeSeconds())
        {
            _log.Error($"Rejected subscription {subscriptionId}, because its end {expiresTime} is not a valid time in seconds");
            return null;
        }

        var expiresOn = new Timestamp { Seconds = expiresTime };
        if (subscriptionId.Length > 0 && Find(subscriptionId) is { } renewed)
        {
            _log.Info($"Renewed subscription successfully {renewed.EntityTemplateId}");
            // If the paid period becomes shorter, it was refunded, so there is no new payment to count.
            bool isLonger = renewed.ExpiresOn is not { } end || end.Seconds < expiresTime;
            CountPayments(renewed, payments, payments - renewed.Payments is { } news && renewed.HasPayments ? news : isLonger ? 1 : 0);
            renewed.ExpiresOn = expiresOn;
            renewed.Terms = terms?.Clone() ?? renewed.Terms;
            if (InactiveSubscriptions.Remove(renewed))
            {
                // The subscription was wrongly considered ended.
                ActiveSubscriptions.Add(renewed);
                Owner!.LogSubscriptionDetails();
            }

            return renewed;
        }

        var subscription = new Subscription
        {
            EntityTemplateId = entityTemplateId,
            Owner = Owner,
            ExpiresOn = expiresOn,
            FirstCreated = Timestamp.FromDateTime(now),
            SubscriptionDetailsKey = subscriptionDetailsKey,
            SubscriptionId = subscriptionId,
            Terms = terms?.Clone(),
        };
        ActiveSubscriptions.Add(subscription);

        // A free trial has no payment yet. The first one is counted on renewal.
        CountPayments(subscription, payments, payments ?? (subscription.Configuration is { FreePromotionDurationDays: >= 1 } ? 0 : 1));
        Owner!.SetSubscriberRewardClaimableOnDate(now);
        Owner.LogSubscriptionDetails();
        return subscription;
    }

    /// <summary>Counts and reports each new payment once, including all that were made while the player was away.</summary>
    private void CountPayments(Subscription subscription, int? all, int news)
    {
        if (all is { } count)
        {
            // If the clock was ahead, future payments may already have been counted. They must not be counted again.
            subscription.Payments = Math.Max(count, subscription.Payments);
        }

        for (int i = 0; i < news; i++)
        {
            Owner!.TrackSubscriptionPurchase(subscription.EntityTemplateId);
        }
    }

    /// <summary>Moves an expired subscription to the inactive ones.</summary>
    public void End(Subscription? subscription, DateTime now)
    {
        if (subscription?.ExpiresOn?.ToDateTime() <= now && ActiveSubscriptions.Remove(subscription))
        {
            InactiveSubscriptions.Add(subscription);
            Owner!.LogSubscriptionDetails();
        }
    }
}
