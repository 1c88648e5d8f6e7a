namespace Studio.Game;

// Prizes for reaching a number of points in solo events, while they run.
public sealed partial class GameEventManager
{
    /// <summary>
    /// Grants the next prize that the player's points have reached, in each running solo event. The player record stores which prizes were granted.
    /// So a prize that the service has already recorded is still granted if the game was closed before.
    /// </summary>
    /// <returns>The granted prizes by event id.</returns>
    public async Task<Dictionary<long, EventRewardTier>> CheckForClaimableThresholdRewards()
    {
        var claimed = new Dictionary<long, EventRewardTier>();
        foreach (var timed in GetActiveEvents().Where(timed => timed is { Configuration.Scope.IsSolo: true, State: not null }))
        {
            long id = timed.UniqueId;
            int step = GameState.Player.ClaimedEventRewardThresholds.GetValueOrDefault(id);
            if (timed.Configuration.Rewards.PrizeTiers.ElementAtOrDefault(step) is not { } tier
                || timed.State!.Scores.GetValueOrDefault(timed.Configuration.PrimaryScoreName, -1) < tier.EndThreshold
                || !await Service.BeginClaimRewardTier(id, step + 1))
            {
                continue;
            }

            if (GameState.Player.ClaimedEventRewardThresholds.GetValueOrDefault(id) == step)
            {
                await UnseenPrizes.Pay(WeekEventManager.Show(timed, tier, place: 0), async () => (await LogEventRewardClaimedCommand.Create(id, tier.Rewards, step + 1).Enqueue()).Given);
                LogRewardClaimed(timed);
                claimed[id] = tier;
            }
        }

        return claimed;
    }

    /// <summary>Logs that an event's prize was granted, for the statistics.</summary>
    internal static void LogRewardClaimed(EventInstance timed) => Stats.Count(StatsAction.event_reward_claimed, ServiceLocator.Analytics.GetEventProperties(timed));
}
