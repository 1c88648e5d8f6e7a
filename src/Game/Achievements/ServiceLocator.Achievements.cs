/*
 * Exposes the achievement services as typed properties that store nothing themselves but pass
 * through the locator's Get and Set.
 */
namespace Studio.Game;

public static partial class ServiceLocator
{
    public static AlbumEventManager AlbumEventManager { get => Get<AlbumEventManager>(); set => Set(value); }

    public static AchievementsManager Achievements { get => Get<AchievementsManager>(); set => Set(value); }

    public static SeasonalAchievementsManager SeasonalAchievements { get => Get<SeasonalAchievementsManager>(); set => Set(value); }
}
