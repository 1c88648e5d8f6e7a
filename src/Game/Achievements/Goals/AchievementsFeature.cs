/*
 * Links achievements to the game's feature system by passing on the achievement manager's
 * automatically granted rewards and its scheduling of local notifications.
 */
namespace Studio.Game;

/// <summary>Achievements and daily goals.</summary>
public sealed class AchievementsFeature : GameFeature
{
    public override int[] Gates => [KnownETs.FeatureAchievements, KnownETs.FeatureDailyGoals];

    public override IEnumerable<IEventPrizes> Prizes => [ServiceLocator.Achievements.Uncollected];

    public override void ScheduleLocalNotifications() => ServiceLocator.Achievements.ScheduleLocalNotifications();
}
