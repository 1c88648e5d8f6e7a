using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

// Determines which adverts the player sees.
public sealed partial class Player
{
    /// <summary>Ad-free time longer than this counts as unlimited.</summary>
    private static readonly TimeSpan _forEver = TimeSpan.FromDays(1000);

    private AdTuningComponent? _forcedInterstitialTuning;
    private AdTuningComponent? _adBarTuning;

    public bool AreAdsDisabled => AreAdsDisabledReason is not null;

    /// <summary>The reason why the player sees no adverts, or null if adverts are enabled.</summary>
    public string? AreAdsDisabledReason =>
        GetCounterValue("admin_ads_disabled") > 0 ? "admin_disabled"
        : GratisAccount ? "gratis_account"
        : !IsSubscriptionActive ? null
        : IsTrialActive ? "subscriber_trial"
        : "subscriber";

    /// <summary>True while the player has ad-free time left.</summary>
    public bool HasAdFreeTime => AdFreeDate?.ToDateTime() > GameTime.Now;

    /// <summary>
    /// True if the player would benefit from more ad-free time. Not the case for subscribers, pending subscribers, and players with unlimited ad-free
    /// time or without consent to adverts.
    /// </summary>
    public bool CanUseAdFreeTime => !AreAdsDisabled && !AwaitsSubscription && !(AdFreeDate?.ToDateTime() - GameTime.Now > _forEver) && SpawnRewardedVideo.IsPossible;

    /// <summary>True if the player may see unsolicited adverts.</summary>
    public bool SeesAdverts => GameConstants.AreAdsEnabled && !AreAdsDisabled && !HasAdFreeTime && !AwaitsSubscription;

    public AdTuningComponent? ForcedInterstitialTuning => _forcedInterstitialTuning ??= GetAdTuning(KnownETs.InterstitialAdEtid);

    public AdTuningComponent? AdBarTuning => _adBarTuning ??= GetAdTuning(KnownETs.MainAdBarEtid);

    /// <summary>Adds minutes of ad-free time. They start when the current ad-free time ends.</summary>
    public void ExtendAdFreeTime(int minutes, DateTime now)
    {
        DateTime[] starts = [now, ServiceLocator.Time.LatestTime, AdFreeDate?.ToDateTime() ?? now];
        AdFreeDate = Timestamp.FromDateTime(starts.Max().AddMinutes(minutes));
    }

    /// <summary>Returns the player's state for an unsolicited prompt. Creates it if there is none yet.</summary>
    public ForcedPresentationState KeepForcedPresentation(int etid) => GetForcedPresentation(etid) ?? (ForcedPresentations[etid] = new());

    /// <summary>Returns the player's progress on a video ladder, or null before the first claim.</summary>
    public AdLadderState? GetAdLadderState(int entityTemplateId) => AdLadders.TryGetValue(entityTemplateId, out var state) ? state : null;

    private AdTuningComponent? GetAdTuning(int etid)
    {
        var et = GetEntityTemplateById(etid);
        et?.Components?.AdTuning?.Init(et);
        return et?.Components?.AdTuning;
    }
}
