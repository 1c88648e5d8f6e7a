/*
 * Loads the card that the active season names and fills it with that season, or does nothing if no
 * season is active.
 */
namespace Studio.Game;

/// <summary>The season's card on the home screen.</summary>
public sealed class SeasonalAchievementCarouselItem : CarouselScrollerItem
{
    private Task<SeasonalAchievementUI?>? _instance;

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

        // Keeping the task rather than its result lets a Setup during loading await the same card
        // instead of creating a second one.
        var instance = await (_instance ??= SeasonalAchievementUI.Create(season.SeasonalComponent.CarouselListItem, SceneObject));
        if (instance is { IsDestroyed: false })
        {
            // OnRefreshNeeded is read when the event fires, so a handler assigned later still gets
            // called.
            instance.OnEnded = instance.OnClaimed = () => OnRefreshNeeded?.Invoke();
            instance.Setup(season);
        }
    }
}
