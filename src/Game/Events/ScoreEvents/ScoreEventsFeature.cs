namespace Studio.Game;

/// <summary>The events of the best match and of the best total.</summary>
public sealed class ScoreEventsFeature : GameFeature
{
    public override int[] Gates => [KnownETs.FeatureHighScoreEvent, KnownETs.FeatureTotalScoreEvent];

    public override IEnumerable<CarouselItemType> Cards => ScoreEventManager.All.Where(events => events.IsOpen).Select(events => events.Kind.Card);

    public override void ScheduleLocalNotifications() => ScoreEventManager.All.ForEach(events => events.ScheduleLocalNotifications());

    public override IEnumerable<IEventPrizes> Prizes => ScoreEventManager.All.Select(events => events.Prizes);
}
