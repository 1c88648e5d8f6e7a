/*
 * Presents both score event managers to the lobby and the events tab; it stores nothing, so each
 * query reads the managers' current state.
 */
namespace Studio.Game;

/// <summary>The high-score and total-score events.</summary>
public sealed class ScoreEventsFeature : GameFeature
{
    public override int[] Gates => [KnownETs.FeatureHighScoreEvent, KnownETs.FeatureTotalScoreEvent];

    /// <summary>Events that have ended stay in the events tab with their final leaderboard.</summary>
    public override IEnumerable<OpenEvent> Events => ScoreEventManager.All.Where(events => events.IsOpen || events.Last is not null).Select(Describe);

    /// <summary>
    /// Stricter than the list of events: once an event is over and its prize is collected, its card
    /// goes, though its row can stay.
    /// </summary>
    public override IEnumerable<CarouselItemType> Cards => ScoreEventManager.All.Where(events => events.IsOpen).Select(events => events.Kind.Card);

    public override CardNews GetNews(CarouselItemType card) =>
        ScoreEventManager.All.Any(events => events.Kind.Card == card && events.Prizes.Count > 0) ? CardNews.Prize : base.GetNews(card);

    public override void ScheduleLocalNotifications() => ScoreEventManager.All.ForEach(events => events.ScheduleLocalNotifications());

    public override IEnumerable<IEventPrizes> Prizes => ScoreEventManager.All.Select(events => events.Prizes);

    /// <summary>
    /// The active event is also null while the feature is locked, so a row kept only for a pending
    /// prize is listed as over.
    /// </summary>
    private static OpenEvent Describe(ScoreEventManager events) =>
        new(events.Kind.Card, "UI/EventsTab/ScoreEventRow", events.Active is null ? EventsTabGroup.Over : EventsTabGroup.Running)
        {
            IsFree = events.HasFreePlay,
            FindBoard = events.FindBoard,
        };
}
