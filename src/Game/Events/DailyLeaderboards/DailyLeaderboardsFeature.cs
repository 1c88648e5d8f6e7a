/*
 * Passes the game's feature hooks on to the daily leaderboard code: match results and prizes go
 * through the shared manager instance, notifications and unsettled events through the manager's
 * static members.
 */
namespace Studio.Game;

public sealed class DailyLeaderboardsFeature : GameFeature
{
    public override int[] Gates => [KnownETs.FeatureDailyLeaderboards];

    public override void ScheduleLocalNotifications() => DailyLeaderboardManager.ScheduleLocalNotifications();

    public override Task AtResolution(Match match, MatchEndSummary summary) => ServiceLocator.DailyLeaderboardManager.CountMatch(match, summary);

    public override IEnumerable<IEventPrizes> Prizes => [ServiceLocator.DailyLeaderboardManager.Prizes];

    public override IEnumerable<long> UnsettledEvents => DailyLeaderboardManager.Unsettled;
}
