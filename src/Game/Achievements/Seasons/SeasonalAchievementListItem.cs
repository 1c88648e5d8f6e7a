/*
 * Shows the active season in a cell above the achievements, creating its view on first need and
 * filling it again at each Setup.
 */
namespace Studio.Game;

/// <summary>The season above the list of achievements.</summary>
public sealed class SeasonalAchievementListItem : AchievementCell
{
    private SeasonalAchievementUI? _instance;

    public override void Setup(AchievementUICellData data) => Render().WrapErrors();

    private async Task Render()
    {
        if (ServiceLocator.SeasonalAchievements.GetActiveSeasonalAchievement() is not { } season)
        {
            return;
        }

        // A null result isn't kept, so the next Setup tries to create the view again.
        _instance ??= await SeasonalAchievementUI.Create(season.SeasonalComponent.AchievementListItem, SceneObject);
        if (_instance is { IsDestroyed: false })
        {
            _instance.Setup(season);
        }
    }
}
