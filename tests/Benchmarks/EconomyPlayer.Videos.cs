/*
 * Collects the rewards that the game pays for videos, by enqueueing the commands that grant them.
 * At each visit WatchAtHome goes through the daily ladder, the ad ladder, the shop and the gem
 * videos, while WatchAfterMatch and TakeLevel run after a match. They pay through Watch, which
 * keeps _isWatching set while the commands run, so that the handler registered in Begin books
 * their gems under Videos. TakeLevel checks WatchesVideos itself; for the others, Visit does.
 */
using Studio.Game;

namespace Studio.Benchmarks;

// Watches all videos that pay gems or cards.
internal sealed partial class EconomyPlayer
{
    public const string Videos = "videos";

    private bool _isWatching;

    public double VideosADay { get; private set; }

    private async Task WatchAtHome()
    {
        var player = _game.Player;
        var bonus = ET.Get(KnownETs.DailyBonusRvLadder)!.Components.DailyBonus.RvLadder;
        await UpdateDailyBonusStateCommand.Create(KnownETs.DailyBonusRvLadder).Enqueue();
        // A missing claim counts as -1, so the loop starts at step 0; if step 2 was the last one
        // claimed, it starts at step 3.
        for (int step = (player.DailyBonus[KnownETs.DailyBonusRvLadder].RvLadder?.LastRvLadderIndexClaimed ?? -1) + 1; step < bonus.RvRewardLadder.Count; step++)
        {
            await Watch(ClaimDailyBonusCommand.Create(KnownETs.DailyBonusRvLadder, null, step));
        }

        var ladder = ET.Get(KnownETs.FeatureW2ELadder)!.Components.AdLadder;
        while (Feature.IsUnlocked(KnownETs.FeatureW2ELadder)
            && ladder.GetNextTier(player.GetAdLadderState(KnownETs.FeatureW2ELadder), GameTime.Now) < ladder.Tiers.Count)
        {
            await Watch(ClaimAdLadderRewardCommand.Create(KnownETs.FeatureW2ELadder));
        }

        if (ShopTabContent.IsPlayerReady)
        {
            await WatchInShop();
        }

        while (Feature.IsUnlocked(KnownETs.FeatureTurnRv) && !ServiceLocator.Zomper.IsGemRvCapped())
        {
            // The counter command goes along with the grant, since this loop only ends when the
            // cap is reported or the feature is locked.
            await Watch(GrantResourceCommand.Create(KnownETs.Gems, player.Tuning.WaitingRvGemAmount, Videos, null), IncrementRvGemCommand.Create());
        }
    }

    private async Task WatchInShop()
    {
        if (ShopFreeGemView.IsReady)
        {
            await Watch(ClaimFreeShopGemCommand.Create());
        }

        if (ShopChestsView.NextVideo <= GameTime.Now)
        {
            await Watch(ShopChestCommand.Create(isRv: true, isRoulette: false));
        }

        if (ShopChestsView.NextWheel <= GameTime.Now)
        {
            await Watch(SpinPrizeWheelCommand.Create(KnownETs.PrizeWheelVariantNormal, GrantContextType.Roulette), ShopChestCommand.Create(isRv: true, isRoulette: true));
        }

        if (ServiceLocator.AlbumEventManager.ShouldShowAlbumFeature() && AlbumCardPackPrizeWheel.NextSpin(ServiceLocator.AlbumEventManager.GetActiveAlbumEvent()!) <= GameTime.Now)
        {
            await Watch(
                SpinPrizeWheelCommand.Create(KnownETs.AlbumCardPackPrizeWheel, GrantContextType.AlbumEventPrizeWheel),
                AlbumEventAlbumPackPrizeWheelUsedCommand.Create(ServiceLocator.AlbumEventManager.GetActiveAlbumEvent()!.EventEtid));
        }
    }

    /// <summary>Watches the video of the balloon that may appear after a match.</summary>
    private async Task WatchAfterMatch()
    {
        if (Feature.IsUnlocked(KnownETs.FeatureW2EPrompt)
            && ET.Get(KnownETs.FeatureW2EPrompt)!.Components.AdTuning.ShouldShow(_game.Player, KnownETs.FeatureW2EPrompt, "", float.MaxValue, GameTime.Now).ShouldShow)
        {
            await Watch(ClaimW2EPromptReward.Create(didClaim: true));
        }
    }

    private async Task TakeLevel(int track)
    {
        // Copied before the level-up is acknowledged, so that the video repeats the same grants
        // whatever the command does to UnseenGrants.
        List<Grant> rewards = [.. _game.Player.LevelState[track].UnseenGrants];
        await AcknowledgeLevelUpCommand.Create(track).Enqueue();
        if (WatchesVideos)
        {
            await Watch(RewardGrantsCommand.Create(rewards, GrantContextType.LevelUpX2));
        }
    }

    private async Task Watch(params PlayerCommand[] paid)
    {
        _isWatching = true;
        // The flag must stay set until this returns, or the gems would be booked under the source
        // that they name.
        await PlayerCommand.EnqueueTogether(paid);
        _isWatching = false;
        // One call counts as one video, however many commands it takes: 120 calls in 60 days give
        // 2.0.
        VideosADay += 1.0 / Days;
    }
}
