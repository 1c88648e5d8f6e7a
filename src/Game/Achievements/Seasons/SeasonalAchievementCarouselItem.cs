/*
 * Shows the active season as a home screen card, reusing one view across Setup calls and asking
 * for a refresh when the season ends or a chest is claimed.
 */
namespace Studio.Game;

/// <summary>The season among the cards of the home screen.</summary>
public sealed class SeasonalAchievementCarouselItem : CarouselScrollerItem
{
    private SeasonalAchievementUI? _instance;

    public override void Setup(BaseScrollerCellData? cellData)
    {
        base.Setup(cellData);
        Render().WrapErrors();
    }

    private async Task Render()
    {
        if (ServiceLocator.SeasonalAchievements.GetActiveSeasonalAchievement() is not { } season)
        {
            return;
        }

        _instance ??= await SeasonalAchievementUI.Create(season.SeasonalComponent.CarouselListItem, SceneObject);
        if (_instance is { IsDestroyed: false })
        {
            // Set again at each Setup, because the view clears OnEnded when it fires.
            _instance.OnEnded = _instance.OnClaimed = () => OnRefreshNeeded?.Invoke();
            _instance.Setup(season);
        }
    }
}
