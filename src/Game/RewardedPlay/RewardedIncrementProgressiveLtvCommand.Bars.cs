namespace Studio.Game;

// The progress bars that are filled by turns, one after the other. The last one stays full.
public sealed partial class RewardedIncrementProgressiveLtvCommand
{
    /// <summary>
    /// Counts a turn. Called by the command that ends the turn. Queues events in the player record, so that the progress is shown to the player
    /// later.
    /// </summary>
    public static void IncrementProgressiveLtv(Player player, DateTime now)
    {
        if (FindBars(player, now) is not { } bars || FindNext(player, bars) is not { } bar)
        {
            return;
        }

        if (++player.RewardedProgressiveLtvProgressWithinSegment < bar.TurnsPerBarSegment)
        {
            return;
        }

        float before = bar.GetFill(player);
        player.RewardedProgressiveLtvProgressWithinSegment = 0;
        player.RewardedProgressiveLtvBarSegmentIndex++;
        player.RewardedProgressiveQueuedEvents.Add(new ModelEvent
        {
            RewardedProgressiveLtvIncremented = new() { ProgressFillBefore = before, ProgressFillNow = bar.GetFill(player), RewardUsdPennies = bar.RewardUsdPennies },
        });
        if (bar.IsFull(player))
        {
            Complete(player, bars, bar);
        }
    }

    /// <summary>Fills the bar up to its last turn, for developers.</summary>
    public static void DEBUG_IncrementProgressiveLtvBarNearlyFull(Player player, DateTime time)
    {
        if (FindBars(player, time) is { } bars && FindNext(player, bars) is { } bar)
        {
            player.RewardedProgressiveLtvBarSegmentIndex = Math.Max(player.RewardedProgressiveLtvBarSegmentIndex, (bar.GetLength(player) / bar.TurnsPerBarSegment) - 1);
            player.RewardedProgressiveLtvProgressWithinSegment = bar.TurnsPerBarSegment - 1;
        }
    }

    /// <summary>Returns the bars, or null if turns don't fill bars at the moment.</summary>
    private static IList<RewardedAppProgressiveLtvBar>? FindBars(Player player, DateTime now) =>
        Feature.IsUnlocked(KnownETs.FeatureRewardedApp)
        && player.GetEntityTemplateById(KnownETs.FeatureRewardedApp)?.Components?.RewardedApp is { } content
        && content.IsProgressive(player, now)
            ? content.ProgressiveLtvBars
            : null;

    /// <summary>
    /// Returns the bar for the next turn, or null if all are full. If bars were added after the player had filled the last one, starts the first new
    /// bar.
    /// </summary>
    private static RewardedAppProgressiveLtvBar? FindNext(Player player, IList<RewardedAppProgressiveLtvBar> bars)
    {
        int index = player.RewardedProgressiveLtvBarIndex;
        if (index < bars.Count && bars[index].IsSettled(player) && index + 1 < bars.Count)
        {
            Begin(player, bars[++index]);
        }

        return index < bars.Count && !bars[index].IsSettled(player) ? bars[index] : null;
    }

    private static void Complete(Player player, IList<RewardedAppProgressiveLtvBar> bars, RewardedAppProgressiveLtvBar bar)
    {
        var next = bars.ElementAtOrDefault(player.RewardedProgressiveLtvBarIndex + 1);
        player.RewardedProgressiveLtvTotalRewardedUsdPennies += bar.RewardUsdPennies;
        player.RewardedProgressiveQueuedEvents.Add(new ModelEvent
        {
            RewardedProgressiveLtvCompleted = new()
            {
                OfferCompleted = bar.RewardedOfferId,
                RewardUsdPennies = bar.RewardUsdPennies,
                NextRewardUsdPennies = next?.RewardUsdPennies ?? 0,
            },
        });
        if (next is not null)
        {
            Begin(player, next);
        }
    }

    private static void Begin(Player player, RewardedAppProgressiveLtvBar bar)
    {
        player.RewardedProgressiveLtvBarIndex++;
        player.RewardedProgressiveLtvBarSegmentIndex = 0;
        string log = $"   segment bar: {player.RewardedProgressiveLtvBarIndex}   total rewarded pennies: {player.RewardedProgressiveLtvTotalRewardedUsdPennies}";
        if (bar.HasFixedLength)
        {
            CountNewBar(player, bar, bar.TotalTurnsInBar, "default");
        }
        else
        {
            log += WorkOutLength(player, bar);
        }

        player.RewardedProgressiveDebugLog += (player.RewardedProgressiveDebugLog.Length > 0 ? "\n" : "") + log;
    }
}
