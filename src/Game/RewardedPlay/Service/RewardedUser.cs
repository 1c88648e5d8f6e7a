namespace Studio.Game;

/// <summary>The player's state in rewarded play. Read-only; each response of the service contains a new one.</summary>
public sealed partial class RewardedUser
{
    /// <summary>The player's variant in each of the service's experiments.</summary>
    public Dictionary<string, int> Variants { get; private init; } = [];

    /// <summary>Variants forced by developers. They take precedence.</summary>
    public Dictionary<string, int> ExperimentOverrides { get; private init; } = [];

    /// <summary>When coins were last exchanged for money, or null if never.</summary>
    public DateTime? LastCollection { get; private init; }

    /// <summary>The player's coins.</summary>
    public List<RewardedGrant> SoftCurrencyGrants { get; private init; } = [];

    /// <summary>The player's US cents.</summary>
    public List<RewardedGrant> USDPenniesGrants { get; private init; } = [];

    /// <summary>The gift cards that were sent, followed by pending orders.</summary>
    public List<GiftcardRecord> GiftcardRecords { get; private init; } = [];

    /// <summary>The player's progress by app id.</summary>
    public Dictionary<long, RewardedUserProgressionState> ProgressionByApp { get; private init; } = [];

    public int USDPenniesBalance => USDPenniesGrants.Sum(grant => grant.GrantAmount);

    public int SoftCurrencyBalance => SoftCurrencyGrants.Sum(grant => grant.GrantAmount);

    public string FormatedUSDPenniesBalance => StringUtils.FormatDollars(USDPenniesBalance);

    /// <summary>
    /// True if the player can complete offers. False if players are paid by the revenue they generate, so that neither offers nor progress bars earn
    /// anything.
    /// </summary>
    public bool HasOffers => GetExperimentVariant(KnownRewardedExperiments.LTVPayouts, 0) == 0;

    public int GetExperimentVariant(string name, int defaultValue) =>
        ExperimentOverrides.TryGetValue(name, out int variant) ? variant : Variants.GetValueOrDefault(name, defaultValue);

    public bool IsCompleted(RewardedAppOffer offer) => ProgressionByApp.GetValueOrDefault(offer.AppId)?.CompletedOffers.ContainsKey(offer.OfferId) == true;

    /// <summary>Returns true if the offer is neither complete nor expired.</summary>
    public bool CanComplete(RewardedAppOffer offer) => !IsCompleted(offer) && !(EndOf(offer) <= GameTime.Now);

    /// <summary>Returns when the offer expires, or null if it hasn't been shown yet.</summary>
    public DateTime? EndOf(RewardedAppOffer offer) =>
        ProgressionByApp.GetValueOrDefault(offer.AppId)?.ExtendedOffers.TryGetValue(offer.OfferId, out var offeredOn) == true ? offeredOn.AddSeconds(offer.DurationSeconds) : null;
}
