using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>The player's subscriptions. One is active until the store has it moved to the inactive ones, whatever its end says.</summary>
public sealed partial class SubscriptionState
{
    private static readonly Logger _log = Logger.For<SubscriptionState>();

    public Player? Owner { get; private set; }

    /// <summary>Ties the subscriptions to their player, whose content they are looked up in.</summary>
    public void Init(Player owner)
    {
        Owner = owner;
        foreach (var subscription in ActiveSubscriptions.Concat(InactiveSubscriptions))
        {
            subscription.Owner = owner;
        }
    }

    /// <summary>The first active subscription of a group, or null.</summary>
    public Subscription? GetActiveSubscription(string groupId) => ActiveSubscriptions.FirstOrDefault(s => DoesSubMatchesParams(s, groupId, 0));

    public bool HasActiveSubscription(string groupId) => GetActiveSubscription(groupId) is not null;

    /// <summary>Whether a subscription belongs to a group and, unless the id is 0 or less, to a product.</summary>
    public bool DoesSubMatchesParams(Subscription sub, string groupId, int etid) =>
        sub.Configuration?.SubscriptionGroupId == groupId && (etid <= 0 || sub.EntityTemplateId == etid);

    /// <summary>The first active subscription that fits, else the inactive one that ended last.</summary>
    public Subscription? GetLastActiveSubscription(string groupId, int etid) =>
        ActiveSubscriptions.FirstOrDefault(s => DoesSubMatchesParams(s, groupId, etid))
        ?? InactiveSubscriptions.Where(s => DoesSubMatchesParams(s, groupId, etid)).MaxBy(s => s.ExpiresOn);

    /// <summary>
    /// Takes over what another copy of the player's record knows of subscriptions. The result is the same whichever of the two goes on, and however often
    /// they meet.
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

            // Who has seen the later end, or that it was the last one, knows more.
            if ((theirs.ExpiresOn?.Seconds ?? 0, hasEnded).CompareTo((mine.ExpiresOn?.Seconds ?? 0, InactiveSubscriptions.Contains(mine))) > 0)
            {
                _ = ActiveSubscriptions.Remove(mine) || InactiveSubscriptions.Remove(mine);
                mine.ExpiresOn = theirs.ExpiresOn?.Clone();
                (hasEnded ? InactiveSubscriptions : ActiveSubscriptions).Add(mine);
            }

            mine.JoinTerms(theirs);
        }
    }

    /// <summary>A subscription by the store's name of it; the active one, where it has been taken for ended before.</summary>
    internal Subscription? Find(string id) => ActiveSubscriptions.Concat(InactiveSubscriptions).FirstOrDefault(s => s.SubscriptionId == id);

    /// <summary>Records what the store reports: a new subscription, or a renewal of the active one with the same id.</summary>
    /// <param name="expiresTime">The end of the paid time in Unix seconds.</param>
    /// <param name="subscriptionDetailsKey">The plan of the subscriber's rewards.</param>
    /// <param name="subscriptionId">The store's name of the subscription, or empty.</param>
    /// <param name="payments">How often it was paid for in all, where the store tells.</param>
    /// <param name="terms">By which any device finds its end, where the store tells.</param>
    /// <returns>Null for an end that is no date: the player's record could not be saved with it.</returns>
    public Subscription? ActivateSubscription(
        int entityTemplateId, long expiresTime, string subscriptionDetailsKey, string subscriptionId, DateTime now, int? payments = null, SubscriptionTerms? terms = null)
    {
        if (expiresTime < DateTimeOffset.MinValue.ToUnixTimeSeconds() || expiresTime > DateTimeOffset.MaxValue.ToUnixTimeSeconds())
        {
            _log.Error($"Refused subscription {subscriptionId}, which ends at {expiresTime}: that is no time in seconds");
            return null;
        }

        var expiresOn = new Timestamp { Seconds = expiresTime };
        if (subscriptionId.Length > 0 && Find(subscriptionId) is { } renewed)
        {
            _log.Info($"Renewed subscription successfully {renewed.EntityTemplateId}");
            // A time that gets shorter was paid back.
            bool isLonger = renewed.ExpiresOn is not { } end || end.Seconds < expiresTime;
            CountPayments(renewed, payments, payments - renewed.Payments is { } news && renewed.HasPayments ? news : isLonger ? 1 : 0);
            renewed.ExpiresOn = expiresOn;
            renewed.Terms = terms?.Clone() ?? renewed.Terms;
            if (InactiveSubscriptions.Remove(renewed))
            {
                // It was taken for ended.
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

        // What starts free is only paid for, and counted, at its renewal.
        CountPayments(subscription, payments, payments ?? (subscription.Configuration is { FreePromotionDurationDays: >= 1 } ? 0 : 1));
        Owner!.SetSubscriberRewardClaimableOnDate(now);
        Owner.LogSubscriptionDetails();
        return subscription;
    }

    /// <summary>Counts and reports each payment once, however many came while the player was away.</summary>
    private void CountPayments(Subscription subscription, int? all, int news)
    {
        if (all is { } count)
        {
            // While the clock was ahead there were more. They don't count again when their time comes.
            subscription.Payments = Math.Max(count, subscription.Payments);
        }

        for (int i = 0; i < news; i++)
        {
            Owner!.TrackSubscriptionPurchase(subscription.EntityTemplateId);
        }
    }

    /// <summary>Moves a subscription whose paid time is over to the inactive ones.</summary>
    public void End(Subscription? subscription, DateTime now)
    {
        if (subscription?.ExpiresOn?.ToDateTime() <= now && ActiveSubscriptions.Remove(subscription))
        {
            InactiveSubscriptions.Add(subscription);
            Owner!.LogSubscriptionDetails();
        }
    }
}
