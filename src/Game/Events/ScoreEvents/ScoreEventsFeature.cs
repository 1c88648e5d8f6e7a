namespace Studio.Game;

/// <summary>The events of the best match and of the best total.</summary>
public sealed class ScoreEventsFeature : GameFeature
{
    public override int[] Gates => [KnownETs.FeatureHighScoreEvent, KnownETs.FeatureTotalScoreEvent];

    public override IEnumerable<OpenEvent> Events => ScoreEventManager.All.Where(events => events.IsOpen)
        .Select(events => new OpenEvent(events.Kind.Card, "UI/EventsTab/ScoreEventRow", events.Active is null ? EventsTabGroup.Over : EventsTabGroup.Running) { IsFree = events.HasFreePlay });

    public override IEnumerable<CarouselItemType> Cards => Events.Select(timed => timed.Card);

    public override void ScheduleLocalNotifications() => ScoreEventManager.All.ForEach(events => events.ScheduleLocalNotifications());

    public override IEnumerable<IEventPrizes> Prizes => ScoreEventManager.All.Select(events => events.Prizes);
}
