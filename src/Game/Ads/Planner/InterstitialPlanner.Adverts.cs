/*
 * Decides whether an interstitial advert is due and shows it. The public planner methods call
 * GetAdPrompt, which applies the shared checks and then exactly one of three pacing rules, and may
 * wrap the advert in a notice. Display later runs DoAdPrompt for the advert itself, which can put
 * a subscription offer in front before ShowAdvert plays it and reports the outcome. Display has
 * already recorded the view and started the cooldown by then, so nothing here does so for the
 * advert.
 */
namespace Studio.Game;

// The adverts between matches and word levels.
public static partial class InterstitialPlanner
{
    private const int SecondsWithoutAdvertsAtStart = 30;
    private const string TenthFlag = "itt_10_stat";
    private static readonly TimeSpan _restAfterVideo = TimeSpan.FromMinutes(4);

    /// <summary>Returns an advert if one may be shown now, preceded by a short notice if that feature is unlocked for the player.</summary>
    private static InterstitialResult? GetAdPrompt(string context)
    {
        if (!DidPassAdPromptSharedChecks() || !ServiceLocator.Ads.IsInterstitialReady())
        {
            return null;
        }

        var configuration = ServiceLocator.UniversalGameConfiguration;
        if (configuration.Enabled)
        {
            var last = GameState.Player.KeepForcedPresentation(KnownETs.InterstitialAdEtid).LastForcedInterstitial?.ToDateTime();
            // Now is the planner's real-time clock, so nothing is returned while it is below 30.
            // With a frequency of 120, an advert forced 119 seconds ago still blocks and one 120
            // seconds ago doesn't. A player without a recorded advert only has the start-up wait.
            return Now >= SecondsWithoutAdvertsAtStart && (last is null || (GameTime.Now - last.Value).TotalSeconds >= configuration.ITTFrequencySeconds)
                ? new(new($"UGC - Freq Seconds{configuration.ITTFrequencySeconds}"), context, KnownETs.InterstitialAdEtid)
                : null;
        }

        if (ServiceLocator.Ads.RunTimeFrequencyEnabled && ServiceLocator.Ads.GetPlayerAdTuning() is { } tuning)
        {
            // This branch is final: if neither check passes, the result is null and the template's
            // own pacing below isn't consulted. The high-CPM advert keeps the ordinary template
            // id, so the same handler shows it, but its view is recorded under its own PacedEtid.
            return ServiceLocator.Ads.ShouldShowRuntimeAd() ? Announce(new(new(tuning.Describe()), context, KnownETs.InterstitialAdEtid))
                : ServiceLocator.Ads.IsHighCPMInterstitialReady() && ServiceLocator.Ads.ShouldShowHighCPMRuntimeAd()
                    ? Announce(new(new(AdMediationManager.GetPlayerHighCPMAdTuning().Describe()), context, KnownETs.InterstitialAdEtid) { PacedEtid = KnownETs.HighCpmInterstitialAdEtid })
                : null;
        }

        return AdTuningComponent.ShouldShow(KnownETs.InterstitialAdEtid) is { ShouldShow: true } prompt
            ? Announce(new(prompt, context, KnownETs.InterstitialAdEtid))
            : null;
    }

    private static bool DidPassAdPromptSharedChecks()
    {
        var player = GameState.Player;
        if (!player.SeesAdverts)
        {
            return false;
        }

        // With this configuration enabled, only the time since installation counts; the feature
        // requirement and the rest after a video below are skipped.
        if (ServiceLocator.UniversalGameConfiguration is { Enabled: true } configuration)
        {
            return player.SecondsSinceInstall >= configuration.ITTUnlockSeconds;
        }

        // The rest needs both the experiment and a stored time. At 3:59 after that time adverts
        // are held back, at exactly 4:00 they are allowed again.
        bool hasJustWatched = player.GetExperimentVariant("rv_push_itt", 0) > 0
            && player.TryGetTimerDateTime("last_rv_at", out var last) && GameTime.Now - last < _restAfterVideo;
        return ServiceLocator.Requirements.CheckFeature(KnownETs.InterstitialAdEtid) && !hasJustWatched;
    }

    /// <summary>True if the player should be offered a subscription before the next advert.</summary>
    private static bool IsWayOutDue => Feature.IsUnlocked(KnownETs.VipAdInterstitial) && AdTuningComponent.ShouldShow(KnownETs.VipAdInterstitial).ShouldShow;

    /// <summary>Adds a short notice before an advert, unless the offer of a subscription is shown first.</summary>
    private static InterstitialResult Announce(InterstitialResult advert) => Feature.IsUnlocked(KnownETs.FeatureIttInterrupt) && !IsWayOutDue
        ? new(new("ITT Interrupt"), advert.Context, KnownETs.FeatureIttInterrupt) { NestedResult = advert }
        : advert;

    /// <summary>Shows an advert, sometimes preceded by the offer of a subscription that removes adverts.</summary>
    private static async Task<bool> DoAdPrompt(InterstitialResult result)
    {
        if (IsWayOutDue)
        {
            // Recorded before the dialog opens, so the offer counts as viewed whatever the player
            // answers.
            RecordForcedInterstitialViewedCommand.Create("", KnownETs.VipAdInterstitial).Enqueue().WrapErrors();
            if (await VipAdInterstitialDialog.Display())
            {
                return false;
            }
        }

        await ShowAdvert(result);
        // Both paths return false, because an advert can't be accepted. Display passes this value
        // on without recording an answer.
        return false;
    }

    /// <summary>Shows the advert, unless the player has removed adverts meanwhile. It has already been recorded as shown.</summary>
    public static async Task ShowAdvert(InterstitialResult result)
    {
        // Checked again because a notice or the subscription offer may have been open since the
        // advert was planned.
        if (!GameState.Player.SeesAdverts)
        {
            return;
        }

        ServiceLocator.Analytics.LogInterstitial(result.Context);
        string viewId = Guid.NewGuid().ToString();
        var properties = new Dictionary<StatsProp, object?> { [StatsProp.ad_id] = viewId, [StatsProp.trigger] = result.Context };
        // Sends a copy, because the dictionary is extended below with details of the outcome that
        // don't belong to the attempt.
        Stats.Count(StatsAction.interstitial_attempt_to_show, new Dictionary<StatsProp, object?>(properties));
        var shown = await SpawnInterstitial.Spawn(result.AdPrompt, viewId, result.Context);
        shown.Describe(properties);
        if (shown.AdInfo is { } info)
        {
            properties[StatsProp.ad_creative] = info.CreativeId;
        }

        if (shown.FinishedSuccessfully)
        {
            Stats.Count(StatsAction.interstitial_impression, properties);
            ServiceLocator.Adjust.LogEvent(AdjustManager.interstitial_ad);
            CountTenth();
        }
        else
        {
            Stats.Count(StatsAction.interstitial_impression_failed, properties);
        }

        // Comes after both outcomes, so the gem depends on the experiment and not on whether the
        // advert finished.
        if (GameState.Player.GetExperimentVariant("itt_interrupt_reward", 0) >= 1)
        {
            var thanks = await GrantResourceCommand.Create(KnownETs.Gems, 1, "itt_reward", null).Enqueue();
            new RewardFlight(thanks.Given).End();
        }
    }

    /// <summary>Reports once that the player has seen ten interstitials.</summary>
    private static void CountTenth()
    {
        // A count of 9 does nothing; 10 with the flag unset (-1) reports and sets it to 1; 11 then
        // finds the flag and stops. Using >= still reports if the count passes 10 unnoticed. A
        // missing history compares as false.
        if (GameState.Player.PlayerHistory?.ForcedInterstitialsSeen >= 10 && GameState.Player.GetFlag(TenthFlag, -1) != 1)
        {
            Stats.Count(StatsAction.interstitial_impression_10);
            ServiceLocator.Adjust.LogEvent(AdjustManager.itt_10);
            SetFlagCommand.Create(TenthFlag, 1).Enqueue().WrapErrors();
        }
    }
}
