namespace Studio.Game;

/// <summary>The seasons of achievements.</summary>
public sealed class SeasonalAchievementsFeature : GameFeature
{
    public override int[] Gates => [KnownETs.FeatureSeasonalAchievements];

    public override IEnumerable<CarouselItemType> Cards => ServiceLocator.SeasonalAchievements.GetActiveSeasonalAchievement() is not null ? [CarouselItemType.SeasonalAchievement] : [];

    /// <summary>Nobody has to look for a chest that waits.</summary>
    public override bool IsCardUrgent => ServiceLocator.SeasonalAchievements.GetActiveSeasonalAchievement()?.Progress.IsClaimable == true;

    public override void ScheduleLocalNotifications() => ServiceLocator.SeasonalAchievements.ScheduleLocalNotifications();

    public override IEnumerable<IEventPrizes> Prizes => [ServiceLocator.SeasonalAchievements.Prizes];
}
