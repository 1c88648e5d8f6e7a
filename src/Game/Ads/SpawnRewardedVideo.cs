namespace Studio.Game;

/// <summary>Shows a video for which the player gets something. Whoever asks gives it when the result says so.</summary>
public static class SpawnRewardedVideo
{
    /// <summary>The variant of an experiment in which a video also puts off the adverts that nobody asked for.</summary>
    private const int CountsAsForced = 2;

    /// <param name="promptResult">Why it is shown.</param>
    /// <param name="source">Where, for analytics.</param>
    /// <param name="currencyRewarded">What is promised, if it is a currency.</param>
    /// <param name="amountRewarded">How much of it; -1 for no amount.</param>
    /// <param name="tryUseSkipIts">A Skip-It may stand in for the video.</param>
    public static async Task<VideoAdDisplayResult> Spawn(
        AdTuningComponent.AdPromptResult promptResult, string source, string? currencyRewarded, int amountRewarded, bool tryUseSkipIts)
    {
        if (tryUseSkipIts && await SkipIts.TryUse(source) is { } skipIt)
        {
            return new() { FinishedSuccessfully = true, ShouldReward = true, SkipIt = skipIt };
        }

        string viewId = Guid.NewGuid().ToString();
        Trace.Log("Displayed Rewarded Video", dedupe: true);
        var properties = new Dictionary<StatsProp, object?> { [StatsProp.placement] = source, [StatsProp.ad_id] = viewId, [StatsProp.prompt_reason] = promptResult.Reason };
        if (currencyRewarded is not null)
        {
            properties[StatsProp.reward_type] = currencyRewarded;
        }

        if (amountRewarded != -1)
        {
            properties[StatsProp.reward_count] = amountRewarded;
        }

        Stats.Count(StatsAction.rewarded_attempt_to_show, new Dictionary<StatsProp, object?>(properties));
        LogRewardedVideoSeenCommand.Create(source).Enqueue().WrapErrors();
        var result = Environment.Current.DoSimulatedAds
            ? await Simulate(promptResult.Reason, viewId)
            : await AdvertBreak.Current.DuringLoad(() => ServiceLocator.Ads.DisplayRewardedVideo(source, viewId));
        Trace.Log(
            result.ShouldReward ? "Finished Rewarded Ad Successfully"
            : result.DidTimeOut ? "Finished Rewarded Ad Unsuccessfully - Timed out"
            : result.ShownSuccessfully ? "Finished Rewarded Ad Unsuccessfully - But ad was shown"
            : "Finished Rewarded Ad Unsuccessfully");
        CountEnd(result, properties);
        if (result.ShouldReward)
        {
            await NoteReward();
        }

        return result;
    }

    /// <summary>There can be adverts for the player. Who has refused them isn't offered anything that only they pay for.</summary>
    public static bool IsPossible => ServiceLocator.Compliance.CanRequestAdsImmediate() != ComplianceManager.CanRequestAdsState.False;

    /// <summary>The player can get what a video pays for: there is one, or he has a Skip-It.</summary>
    public static bool CanWatchOrSkip => ServiceLocator.Ads.IsRewardedVideoAvailable() || SkipIts.CanSkip;

    /// <summary>True when the player has watched one to its end. Says so when there is none.</summary>
    public static async Task<bool> Watch(string source, string? currencyRewarded = null, int amountRewarded = -1) =>
        await Show(source, currencyRewarded, amountRewarded, tryUseSkipIts: false) is not null;

    /// <summary>An advert of any kind is there.</summary>
    public static bool CanWatchAny => ServiceLocator.Ads.IsRewardedVideoAvailable() || ServiceLocator.Ads.IsInterstitialReady();

    /// <summary>As <see cref="Watch"/>, but where there is no video, an advert that comes between does as well.</summary>
    public static async Task<bool> WatchAny(string source, string? currencyRewarded = null, int amountRewarded = -1)
    {
        if (ServiceLocator.Ads.IsRewardedVideoAvailable() || !ServiceLocator.Ads.IsInterstitialReady())
        {
            return await Watch(source, currencyRewarded, amountRewarded);
        }

        bool isShown = (await SpawnInterstitial.Spawn(new(source), Guid.NewGuid().ToString(), source)).FinishedSuccessfully;
        if (!isShown)
        {
            await TellFailed();
        }

        return isShown;
    }

    /// <summary>Shows a video, or takes a Skip-It for it. Its button has a <see cref="RewardedVideoButtonToggle"/>, which tells what it takes.</summary>
    /// <returns>What the player pays with, until he has what he gets for it; null when he gets nothing.</returns>
    public static Task<VideoPayment?> WatchOrSkip(string source, string? currencyRewarded = null, int amountRewarded = -1) =>
        Show(source, currencyRewarded, amountRewarded, tryUseSkipIts: true);

    /// <summary>Shows a video that brings gems, one of the few of a day, and celebrates them.</summary>
    /// <param name="others">What happens together with the reward.</param>
    public static async Task ForGems(string source, int gems, params PlayerCommand[] others)
    {
        if (await Watch(source))
        {
            await PlayerCommand.EnqueueTogether([GrantResourceCommand.Create(KnownETs.Gems, gems, source, null), IncrementRvGemCommand.Create(), .. others]);
            await IAPCelebrationDialog.Display(KnownETs.Gems, gems, isSystemDialog: false);
        }
    }

    /// <summary>Of several that are asked for at once, as by hasty taps, the first one counts.</summary>
    private static Task<VideoPayment?> Show(string source, string? currencyRewarded, int amountRewarded, bool tryUseSkipIts) =>
        ServiceLocator.Ads.Videos.Run(() => ShowNow(source, currencyRewarded, amountRewarded, tryUseSkipIts));

    private static async Task<VideoPayment?> ShowNow(string source, string? currencyRewarded, int amountRewarded, bool tryUseSkipIts)
    {
        if (!(tryUseSkipIts ? CanWatchOrSkip : ServiceLocator.Ads.IsRewardedVideoAvailable()) && !ServiceLocator.Ads.IsRewardedVideoComing)
        {
            ServiceLocator.Ads.HasToldOfNone = true;
            await AlertDialog.Display(Loc.alize("rv_not_available_header"), Loc.alize("rv_not_available_body"), systemLayer: true);
            return null;
        }

        var result = await Spawn(new(source), source, currencyRewarded, amountRewarded, tryUseSkipIts);
        if (result.ShouldReward)
        {
            return result.SkipIt ?? VideoPayment.OfVideo();
        }

        if (!result.ShownSuccessfully)
        {
            await TellFailed();
        }

        return null;
    }

    private static Task TellFailed() => AlertDialog.Display(Loc.alize("ad_failed_title"), Loc.alize("ad_failed_body"), systemLayer: true);

    /// <summary>Developers say how a video ends.</summary>
    private static async Task<VideoAdDisplayResult> Simulate(string reason, string viewId)
    {
        Trace.Log("Showed Simulated Rewarded " + reason, dedupe: true);
        SetFlagCommand.CreateIncrement(GameState.Player, "watched_rv", 1).Enqueue().WrapErrors();
        bool isEarned = await ConfirmDialog.DisplayAsync(ConfirmDisposition.Neutral, "Simulated Reward Video", reason, "Claim Reward", "Cancel", systemLayer: true);
        return new() { ViewId = viewId, ShownSuccessfully = true, FinishedSuccessfully = true, ShouldReward = isEarned };
    }

    private static void CountEnd(VideoAdDisplayResult result, Dictionary<StatsProp, object?> properties)
    {
        result.Describe(properties);
        if (result.FinishedSuccessfully)
        {
            properties[StatsProp.faux_itt_rv] = result is { IsRvFauxItt: true, IsRvFauxIttHighCPM: false };
            properties[StatsProp.faux_itt_hcpm_rv] = result.IsRvFauxIttHighCPM;
        }

        Stats.Count(result.FinishedSuccessfully ? StatsAction.rewarded_impression : StatsAction.rewarded_failed, properties);
    }

    /// <summary>What else a watched video counts for.</summary>
    private static async Task NoteReward()
    {
        await SetTimerCommand.Create("last_rv_at").Enqueue();
        if (GameState.Player.GetExperimentVariant("itt_aggro_v2", 0) == CountsAsForced)
        {
            RecordForcedInterstitialViewedCommand.Create("", KnownETs.InterstitialAdEtid).Enqueue().WrapErrors();
        }

        GameState.Player.LogRvAdjust();
        await ServiceLocator.Achievements.TryScore(AchievementScoreActionType.WatchRv, null, 1);
    }
}
