namespace Studio.Game;

/// <summary>The duel journey.</summary>
public sealed class DuelJourneyFeature : GameFeature
{
    public override int[] Gates => [KnownETs.FeatureDuelJourney];

    public override IEnumerable<CarouselItemType> Cards => ServiceLocator.DuelJourney.IsOpen ? [CarouselItemType.DuelJourneyEvent] : [];

    public override void ScheduleLocalNotifications() => ServiceLocator.DuelJourney.ScheduleLocalNotifications();
}
