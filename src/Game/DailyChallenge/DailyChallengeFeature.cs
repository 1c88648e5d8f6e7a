namespace Studio.Game;

/// <summary>The daily challenge.</summary>
public sealed class DailyChallengeFeature : GameFeature
{
    public override int[] Gates => [KnownETs.FeatureDailyChallenge];

    public override IEnumerable<CarouselItemType> Cards => DailyChallengeManager.IsDailyChallengeAvailable ? [CarouselItemType.DailyChallenge] : [];

    public override void ScheduleLocalNotifications() => DailyChallengeManager.ScheduleLocalNotifications();
}
