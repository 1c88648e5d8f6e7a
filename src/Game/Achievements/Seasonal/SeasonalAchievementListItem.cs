/*
 * Fills a cell of the achievements list with the active season's view, and leaves the cell as it
 * is when no season is active.
 */
namespace Studio.Game;

/// <summary>The season's row in the list of achievements.</summary>
public sealed class SeasonalAchievementListItem : AchievementCell
{
    /// <summary>
    /// Keeps the task, not the view, so that a Setup during loading awaits the same view instead of
    /// creating another.
    /// </summary>
    private Task<SeasonalAchievementUI?>? _instance;

    public override void Setup(AchievementUICellData data) => Render().WrapErrors();

    private async Task Render()
    {
        if (ServiceLocator.SeasonalAchievements.GetActiveSeasonalAchievement() is not { } season)
        {
            return;
        }

        var instance = await (_instance ??= SeasonalAchievementUI.Create(season.SeasonalComponent.AchievementListItem, SceneObject));
        if (instance is { IsDestroyed: false })
        {
            instance.Setup(season);
        }
    }
}
