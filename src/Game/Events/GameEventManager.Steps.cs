namespace Studio.Game;

// Prizes on the way through events that each player plays alone.
public sealed partial class GameEventManager
{
    /// <summary>
    /// Gives the player the next prize that the points have reached in each such event that runs. What the player has had stands in the
    /// player's own record: a prize that the service has noted comes all the same if the game was killed before it was paid.
    /// </summary>
    /// <returns>The prizes by the events' ids.</returns>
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

    /// <summary>Counts that an event's prize is handed out.</summary>
    internal static void LogRewardClaimed(EventInstance timed) => Stats.Count(StatsAction.event_reward_claimed, ServiceLocator.Analytics.GetEventProperties(timed));
}
