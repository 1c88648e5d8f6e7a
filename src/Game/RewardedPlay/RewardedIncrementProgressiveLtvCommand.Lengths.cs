namespace Studio.Game;

// Calculates the length of bars that last until the ad revenue covers their reward.
public sealed partial class RewardedIncrementProgressiveLtvCommand
{
    private const int MilliPennies = 1000;

    /// <summary>
    /// Calculates the length of a bar that has just started, from the ad revenue of the player's latest turns. Returns a description for the log.
    /// </summary>
    private static string WorkOutLength(Player player, RewardedAppProgressiveLtvBar bar)
    {
        int rewards = bar.AccumulatedRewardUsdPenniesForCalculation == -1
            ? player.RewardedProgressiveLtvTotalRewardedUsdPennies + bar.RewardUsdPennies
            : bar.AccumulatedRewardUsdPenniesForCalculation;
        int wanted = Round(rewards / bar.DesiredLtvMargin * MilliPennies);
        int earned = Round((float)player.LifetimeAdsRevDollars * 100 * MilliPennies);
        int missing = Round(bar.PercentEffortInBar * (wanted - earned));
        var (sum, turns) = SumUpTurns(player);
        float each = sum < 1 || turns < 1 ? 0 : (float)sum / turns;
        int estimate = each > 0 ? Round(missing / each) : bar.DefaultTurnsForBar;
        int length = each > 0 ? Math.Max(estimate, bar.MinTurnsForBar) : estimate;
        int segments = (length + bar.TurnsPerBarSegment - 1) / bar.TurnsPerBarSegment;
        player.RewardedProgressiveLtvBarTotalRequiredTurns = segments * bar.TurnsPerBarSegment;
        CountNewBar(
            player, bar, player.RewardedProgressiveLtvBarTotalRequiredTurns, each <= 0 ? "default" : estimate < bar.MinTurnsForBar ? "min" : "dynamic",
            (StatsProp.ltv_last_100_turns, (float)sum / MilliPennies), (StatsProp.ltv_per_turn, each / MilliPennies), (StatsProp.total_ads_ltv, (float)earned / MilliPennies),
            (StatsProp.required_ltv_for_bar, (float)missing / MilliPennies));
        return FormattableString.Invariant($"   nextBarEndRewardsCalc: {rewards}   desiredLtvAtNextBarEndMilliPennies: {wanted}")
            + FormattableString.Invariant($"   adsLtvMilliPennies: {earned}   requiredLtvForNextBar: {missing}   ltvLast100TurnsMilliPennies: {sum}")
            + FormattableString.Invariant($"   ltvPerTurnMilliPennies: {each}   totalTurnsRequiredNextBar: {player.RewardedProgressiveLtvBarTotalRequiredTurns}");
    }

    /// <summary>
    /// Returns the ad revenue of the latest turns, in thousandths of a cent, and their number. The older of the two lists only has whole cents.
    /// </summary>
    private static (int Sum, int Turns) SumUpTurns(Player player)
    {
        var fine = player.RewardedProgressivePeriodicLtvMilliPennies;
        var old = player.RewardedProgressivePeriodicLtv;
        return fine.Count > old.Count ? (fine.Sum(), fine.Count) : (old.Sum() * MilliPennies, old.Count);
    }

    private static int Round(float value) => (int)Math.Clamp(Math.Round((double)value), int.MinValue, int.MaxValue);

    private static void CountNewBar(Player player, RewardedAppProgressiveLtvBar bar, int turns, string kind, params (StatsProp, object?)[] more) => Stats.Count(
        StatsAction.progressive_ltv_new_bar,
        [
            (StatsProp.progressive_ltv_bar, player.RewardedProgressiveLtvBarIndex + 1), (StatsProp.total_turns, turns), (StatsProp.usd_pennies, bar.RewardUsdPennies),
            (StatsProp.type, kind), .. more,
        ]);
}
