namespace Studio.Game;

/// <summary>The play-offs.</summary>
public sealed class PlayOffsFeature : GameFeature
{
    public override int[] Gates => [KnownETs.FeaturePlayOffs];

    public override IEnumerable<CarouselItemType> Cards => ServiceLocator.PlayOffs.IsUnlocked ? [CarouselItemType.PlayOffsEvent] : [];

    public override void ScheduleLocalNotifications() => ServiceLocator.PlayOffs.ScheduleLocalNotifs();
}
