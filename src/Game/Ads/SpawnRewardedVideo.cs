namespace Studio.Game;

/// <summary>Shows a video for which the player gets something. Whoever asks gives it when the result says so.</summary>
public static class SpawnRewardedVideo
{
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

        Stats.Count(StatsAction.rewarded_attempt_to_show, (StatsProp.placement, source), (StatsProp.prompt_reason, promptResult.Reason));
        var result = await ServiceLocator.Ads.DisplayRewardedVideo();
        Stats.Count(result.FinishedSuccessfully ? StatsAction.rewarded_impression : StatsAction.rewarded_failed, (StatsProp.placement, source));
        if (result.ShouldReward)
        {
            ServiceLocator.Achievements.TryScore(AchievementScoreActionType.WatchRv, null, 1).WrapErrors();
        }

        return result;
    }

    /// <summary>There is a video, or the player has a Skip-It for it.</summary>
    public static bool CanWatchOrSkip => ServiceLocator.Ads.IsRewardedVideoAvailable() || SkipIts.CanSkip;

    /// <summary>True when the player has watched one to its end. Says so when there is none.</summary>
    public static async Task<bool> Watch(string source, string? currencyRewarded = null, int amountRewarded = -1) =>
        await Show(source, currencyRewarded, amountRewarded, tryUseSkipIts: false) is not null;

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
            await PlayerCommand.EnqueueTogether([GrantResourceCommand.Create(KnownETs.Coins, gems, source, null), IncrementRvGemCommand.Create(), .. others]);
            await IAPCelebrationDialog.Display(KnownETs.Coins, gems, isSystemDialog: false);
        }
    }

    private static async Task<VideoPayment?> Show(string source, string? currencyRewarded, int amountRewarded, bool tryUseSkipIts)
    {
        if (!(tryUseSkipIts ? CanWatchOrSkip : ServiceLocator.Ads.IsRewardedVideoAvailable()))
        {
            await AlertDialog.Display(Loc.alize("ad_failed_title"), Loc.alize("ad_failed_body"), systemLayer: true);
            return null;
        }

        return await Spawn(new(source), source, currencyRewarded, amountRewarded, tryUseSkipIts) is { ShouldReward: true } result
            ? result.SkipIt ?? VideoPayment.OfVideo()
            : null;
    }
}
