namespace Studio.Game;

/// <summary>The player as rewarded play knows them. Each answer of the service brings a new one; the game only reads it.</summary>
public sealed partial class RewardedUser
{
    /// <summary>The variant that the player has in each of the service's experiments.</summary>
    public Dictionary<string, int> Variants { get; private init; } = [];

    /// <summary>Variants that developers force; they come first.</summary>
    public Dictionary<string, int> ExperimentOverrides { get; private init; } = [];

    /// <summary>When coins were last turned into money; null when they never were.</summary>
    public DateTime? LastCollection { get; private init; }

    /// <summary>The coins that the player has.</summary>
    public List<RewardedGrant> SoftCurrencyGrants { get; private init; } = [];

    /// <summary>The US cents that the player has.</summary>
    public List<RewardedGrant> USDPenniesGrants { get; private init; } = [];

    /// <summary>Gift cards that were sent, and then orders that still wait.</summary>
    public List<GiftcardRecord> GiftcardRecords { get; private init; } = [];

    /// <summary>By the ids of the apps.</summary>
    public Dictionary<long, RewardedUserProgressionState> ProgressionByApp { get; private init; } = [];

    public int USDPenniesBalance => USDPenniesGrants.Sum(grant => grant.GrantAmount);

    public int SoftCurrencyBalance => SoftCurrencyGrants.Sum(grant => grant.GrantAmount);

    public string FormatedUSDPenniesBalance => StringUtils.FormatDollars(USDPenniesBalance);

    /// <summary>Otherwise the service pays by what the player brings in, and neither offers nor bars bring anything.</summary>
    public bool HasOffers => GetExperimentVariant(KnownRewardedExperiments.LTVPayouts, 0) == 0;

    public int GetExperimentVariant(string name, int defaultValue) =>
        ExperimentOverrides.TryGetValue(name, out int variant) ? variant : Variants.GetValueOrDefault(name, defaultValue);

    public bool IsCompleted(RewardedAppOffer offer) => ProgressionByApp.GetValueOrDefault(offer.AppId)?.CompletedOffers.ContainsKey(offer.OfferId) == true;

    /// <summary>There is still something to do for an offer, and time for it.</summary>
    public bool CanComplete(RewardedAppOffer offer) => !IsCompleted(offer) && !(EndOf(offer) <= GameTime.Now);

    /// <summary>Until when the player can complete an offer; null before it was first shown.</summary>
    public DateTime? EndOf(RewardedAppOffer offer) =>
        ProgressionByApp.GetValueOrDefault(offer.AppId)?.ExtendedOffers.TryGetValue(offer.OfferId, out var offeredOn) == true ? offeredOn.AddSeconds(offer.DurationSeconds) : null;
}
