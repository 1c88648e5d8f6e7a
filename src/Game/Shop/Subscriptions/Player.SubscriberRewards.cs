using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

// The rewards that subscribers can claim once per reward period.
public sealed partial class Player
{
    /// <summary>Debug option that always makes at least one reward period pending.</summary>
    public static bool forceSubsciberReward
    {
        get => GameApp.Current.State.ForceSubscriberReward;
        set => GameApp.Current.State.ForceSubscriberReward = value;
    }

    /// <summary>Returns the rewards that are pending at the given time, or null if there are none.</summary>
    public PendingSubscriberGrant? CheckForSubscriberGrants(DateTime asOf)
    {
        if (!IsSubscriptionActive && !GratisAccount)
        {
            return null;
        }

        int count = 1;
        if (SubscriberRewards is not null)
        {
            long seconds = (long)(asOf - SubscriberRewards.LastRewardDate.ToDateTime()).TotalSeconds;
            int frequency = GetSubscriberRewardGrantFrequencySeconds();
            count = seconds < 1 || frequency == 0 ? 0 : (int)(seconds / frequency);
        }

        count = forceSubsciberReward ? Math.Max(count, 1) : count;
        return count > 0 ? new PendingSubscriberGrant(count, GetSubscriberGrants()) : null;
    }

    /// <summary>Advances the date of the last reward by the number of claimed periods.</summary>
    public void ApplySubscriberRewards(int cycleCount, DateTime now)
    {
        if (cycleCount < 0)
        {
            _log.Error("Tried to apply subscriber rewards with a negative cycle");
            return;
        }

        SetPreviousSubscriberRewardDate(SubscriberRewards is null
            ? now
            : SubscriberRewards.LastRewardDate.ToDateTime().AddSeconds((double)cycleCount * Tuning.SubscriberRewardGrantFrequencySeconds));
    }

    /// <summary>Sets when the next reward can be claimed.</summary>
    public void SetSubscriberRewardClaimableOnDate(DateTime claimableDate) =>
        SetPreviousSubscriberRewardDate(claimableDate.AddSeconds(-Tuning.SubscriberRewardGrantFrequencySeconds));

    public void SetPreviousSubscriberRewardDate(DateTime toDate)
    {
        SubscriberRewards ??= new SubscriberRewardState();
        SubscriberRewards.LastRewardDate = Timestamp.FromDateTime(toDate);
    }

    /// <summary>Returns a reward plan. Returns null if there is none; the default rewards and period from the tuning then apply.</summary>
    public SubscriberRewardGrantDetails? GetSubscriberRewardGrantDetails(string key)
    {
        if (key.Length == 0)
        {
            return null;
        }

        if (!Tuning.SubscriberRewardGrantDetails.TryGetValue(key, out var details))
        {
            _log.Error(
                $"Failed to look up a SubscriberRewardGrantDetails with key {key} - returning null. This either means the player has"
                + " bad data or we deleted a grantDetails from tuning that this user is still subscribed to");
        }

        return details;
    }

    public SubscriberRewardGrantDetails? GetActiveSubscriberRewardGrantDetails() =>
        ActiveSubscription is { } subscription ? GetSubscriberRewardGrantDetails(subscription.SubscriptionDetailsKey) : null;

    public int GetSubscriberRewardGrantFrequencySeconds() =>
        GetSubscriberRewardGrantFrequencySecondsFromDetails(GetActiveSubscriberRewardGrantDetails());

    public int GetSubscriberRewardGrantFrequencySecondsFromDetails(SubscriberRewardGrantDetails? details) =>
        details?.GrantFrequencySeconds ?? Tuning.SubscriberRewardGrantFrequencySeconds;

    public int GetSubscriberRewardGrantListEntityTemplateId(SubscriberRewardGrantDetails? details) =>
        details?.GrantList ?? Tuning.SubscriberRewardGrantList;

    public EntityTemplate? GetSubscriberRewardGrantListEntityTemplate() =>
        GetEntityTemplateById(GetSubscriberRewardGrantListEntityTemplateId(GetActiveSubscriberRewardGrantDetails()));

    /// <summary>Returns the player's current rewards for one period.</summary>
    public List<Grant> GetSubscriberGrants() => GetSubscriberGrants(GetSubscriberRewardGrantListEntityTemplate());

    public List<Grant> GetSubscriberGrants(EntityTemplate? grantList) =>
        GrantManager.GetFlattenedAndOtherGrants(grantList?.Components?.GrantList?.Grants ?? []);

    /// <summary>Returns the key of the reward plan for new subscribers. It is always the default one.</summary>
    public string GetSubscriptionDetailsOfferedKey() => "";

    public SubscriberRewardGrantDetails? GetSubscriptionRewardsOffered() =>
        GetSubscriberRewardGrantDetails(GetSubscriptionDetailsOfferedKey());

    public int GetSubscriberRewardGrantFrequencySecondsOffered() =>
        GetSubscriberRewardGrantFrequencySecondsFromDetails(GetSubscriptionRewardsOffered());

    public EntityTemplate? GetSubscriberRewardGrantListOfferedEntityTemplate() =>
        GetEntityTemplateById(GetSubscriberRewardGrantListEntityTemplateId(GetSubscriptionRewardsOffered()));

    public List<Grant> GetSubscriptionOfferedGrants() => GetSubscriberGrants(GetSubscriberRewardGrantListOfferedEntityTemplate());
}
