namespace Studio.Game;

/// <summary>Achievements and the goals of the day.</summary>
public sealed class AchievementsFeature : GameFeature
{
    public override int[] Gates => [KnownETs.FeatureAchievements, KnownETs.FeatureDailyGoals];

    public override IEnumerable<IEventPrizes> Prizes => [ServiceLocator.Achievements.Uncollected];

    public override void ScheduleLocalNotifications() => ServiceLocator.Achievements.ScheduleLocalNotifications();
}
