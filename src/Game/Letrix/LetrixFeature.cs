namespace Studio.Game;

/// <summary>Letrix, the word of the day.</summary>
public sealed class LetrixFeature : GameFeature
{
    public override int[] Gates => [KnownETs.FeatureLetrix];

    public override IEnumerable<CarouselItemType> Cards => ServiceLocator.LetrixManager.IsFeatureUnlocked ? [CarouselItemType.Letrix] : [];

    public override void ScheduleLocalNotifications() => ServiceLocator.LetrixManager.ScheduleLocalNotifications();
}
