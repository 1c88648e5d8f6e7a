using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

// Which adverts the player sees.
public sealed partial class Player
{
    /// <summary>From here on, a time without adverts counts as one without an end.</summary>
    private static readonly TimeSpan _forEver = TimeSpan.FromDays(1000);

    private AdTuningComponent? _forcedInterstitialTuning;
    private AdTuningComponent? _adBarTuning;

    public bool AreAdsDisabled => AreAdsDisabledReason is not null;

    /// <summary>Why the player sees no adverts; null for one who does.</summary>
    public string? AreAdsDisabledReason =>
        GetCounterValue("admin_ads_disabled") > 0 ? "admin_disabled"
        : GratisAccount ? "gratis_account"
        : !IsSubscriptionActive ? null
        : IsTrialActive ? "subscriber_trial"
        : "subscriber";

    /// <summary>A time without adverts that the player has got is not over.</summary>
    public bool HasAdFreeTime => AdFreeDate?.ToDateTime() > GameTime.Now;

    /// <summary>
    /// More time without adverts is worth something to the player. It is not to subscribers, or who may soon be one, to who is rid of adverts for ever, and to who has
    /// refused them.
    /// </summary>
    public bool CanUseAdFreeTime => !AreAdsDisabled && !AwaitsSubscription && !(AdFreeDate?.ToDateTime() - GameTime.Now > _forEver) && SpawnRewardedVideo.IsPossible;

    /// <summary>Adverts may come that the player has not asked for.</summary>
    public bool SeesAdverts => GameConstants.AreAdsEnabled && !AreAdsDisabled && !HasAdFreeTime && !AwaitsSubscription;

    public AdTuningComponent? ForcedInterstitialTuning => _forcedInterstitialTuning ??= GetAdTuning(KnownETs.InterstitialAdEtid);

    public AdTuningComponent? AdBarTuning => _adBarTuning ??= GetAdTuning(KnownETs.MainAdBarEtid);

    /// <summary>Adds minutes to the time without adverts. They begin when what the player has is over.</summary>
    public void ExtendAdFreeTime(int minutes, DateTime now)
    {
        DateTime[] starts = [now, ServiceLocator.Time.LatestTime, AdFreeDate?.ToDateTime() ?? now];
        AdFreeDate = Timestamp.FromDateTime(starts.Max().AddMinutes(minutes));
    }

    /// <summary>What the record keeps of something that comes up unasked; new for who has not met it.</summary>
    public ForcedPresentationState KeepForcedPresentation(int etid) => GetForcedPresentation(etid) ?? (ForcedPresentations[etid] = new());

    /// <summary>How far the player is on a ladder of rewarded adverts; null before the first claim.</summary>
    public AdLadderState? GetAdLadderState(int entityTemplateId) => AdLadders.TryGetValue(entityTemplateId, out var state) ? state : null;

    private AdTuningComponent? GetAdTuning(int etid)
    {
        var et = GetEntityTemplateById(etid);
        et?.Components?.AdTuning?.Init(et);
        return et?.Components?.AdTuning;
    }
}
