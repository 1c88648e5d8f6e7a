namespace Studio.Game;

/// <summary>Pick-a-prize.</summary>
public sealed class PickPrizeFeature : GameFeature
{
    public override int[] Gates => [KnownETs.FeaturePickPrize];

    public override IEnumerable<CarouselItemType> Cards => ServiceLocator.PickPrize.IsUnlocked ? [CarouselItemType.PickPrize] : [];

    public override void ScheduleLocalNotifications() => ServiceLocator.PickPrize.ScheduleLocalNotifications();
}
