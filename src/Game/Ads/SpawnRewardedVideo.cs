namespace Studio.Game;

/// <summary>Shows a rewarded video. The caller grants the reward if the result allows it.</summary>
public static class SpawnRewardedVideo
{
    /// <summary>The experiment variant in which a rewarded video also postpones the next unsolicited advert.</summary>
    private const int CountsAsForced = 2;

    /// <param name="promptResult">The reason for showing it.</param>
    /// <param name="source">Where in the game it is shown, for analytics.</param>
    /// <param name="currencyRewarded">The currency of the reward, if any.</param>
    /// <param name="amountRewarded">The amount of the reward, or -1 if it has none.</param>
    /// <param name="tryUseSkipIts">True if a Skip-It can replace the video.</param>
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

    /// <summary>True unless the player refused adverts. Anything that can only be paid for with a video is then hidden.</summary>
    public static bool IsPossible => ServiceLocator.Compliance.CanRequestAdsImmediate() != ComplianceManager.CanRequestAdsState.False;

    /// <summary>True if a video is available or the player has a Skip-It.</summary>
    public static bool CanWatchOrSkip => ServiceLocator.Ads.IsRewardedVideoAvailable() || SkipIts.CanSkip;

    /// <summary>Shows a video. Returns true if the player watched it to its end. Tells the player if none is available.</summary>
    public static async Task<bool> Watch(string source, string? currencyRewarded = null, int amountRewarded = -1) =>
        await Show(source, currencyRewarded, amountRewarded, tryUseSkipIts: false) is not null;

    /// <summary>True if a rewarded video or an interstitial is available.</summary>
    public static bool CanWatchAny => ServiceLocator.Ads.IsRewardedVideoAvailable() || ServiceLocator.Ads.IsInterstitialReady();

    /// <summary>Like <see cref="Watch"/>, but shows an interstitial if no rewarded video is available.</summary>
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

    /// <summary>Shows a video, or uses a Skip-It. Use a <see cref="RewardedVideoButtonToggle"/> on the button to show which one it will be.</summary>
    /// <returns>The payment, to be disposed after granting the reward, or null if the player has earned nothing.</returns>
    public static Task<VideoPayment?> WatchOrSkip(string source, string? currencyRewarded = null, int amountRewarded = -1) =>
        Show(source, currencyRewarded, amountRewarded, tryUseSkipIts: true);

    /// <summary>Shows a video that earns gems, which is limited per day, and celebrates the reward.</summary>
    /// <param name="others">Commands to run together with the reward.</param>
    public static async Task ForGems(string source, int gems, params PlayerCommand[] others)
    {
        if (await Watch(source))
        {
            await PlayerCommand.EnqueueTogether([GrantResourceCommand.Create(KnownETs.Gems, gems, source, null), IncrementRvGemCommand.Create(), .. others]);
            await IAPCelebrationDialog.Display(KnownETs.Gems, gems, isSystemDialog: false);
        }
    }

    /// <summary>Shows a video. Ignores further requests until it has finished, for example from repeated taps.</summary>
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

    /// <summary>Asks the developer how the simulated video should end.</summary>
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

    /// <summary>Records the watched video. In some experiments this also postpones the next unsolicited advert.</summary>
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
