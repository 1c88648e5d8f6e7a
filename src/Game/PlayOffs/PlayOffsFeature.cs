namespace Studio.Game;

/// <summary>The play-offs.</summary>
public sealed class PlayOffsFeature : GameFeature
{
    public override int[] Gates => [KnownETs.FeaturePlayOffs];

    public override IEnumerable<OpenEvent> Events => ServiceLocator.PlayOffs is { IsUnlocked: true } playOffs
        ? [new(CarouselItemType.PlayOffsEvent) { IsFree = playOffs.IsFreeEntryAvailable, IsAboveMatches = true }]
        : [];

    public override IEnumerable<CarouselItemType> Cards => Events.Select(timed => timed.Type);

    public override void ScheduleLocalNotifications() => ServiceLocator.PlayOffs?.ScheduleLocalNotifs();
}
