/*
 * Counts each resolved match for the events and leaderboards, and adds the player's standing
 * before and after it to the match summary.
 */
namespace Studio.Game;

/// <summary>The weekly events. Their matches also count for the daily and weekly leaderboards.</summary>
internal sealed class WeekEventsFeature : GameFeature
{
    public override int[] Gates => [KnownETs.FeatureEventManager];

    public override async Task AtResolution(Match match, MatchEndSummary summary)
    {
        // Must come before CountMatch, or the standing would already include this match.
        var stand = WeekEventManager.FindStand();
        await ServiceLocator.Events.CountMatch(match, summary);
        ServiceLocator.DailyLeaderboardManager.NoteGain(summary);
        if (stand is not null)
        {
            WeekEventManager.NoteGain(stand);
            summary.Brought.EventStands.Add(stand);
        }
    }

    public override IEnumerable<IEventPrizes> Prizes => [ServiceLocator.WeekEvents];
}
