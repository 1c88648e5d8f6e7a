namespace Studio.Game;

/// <summary>The daily tasks' card on the home screen. It is removed once the chest has been opened.</summary>
public sealed class DailyTasksCarouselView : CarouselScrollerItem
{
    public override void Setup(BaseScrollerCellData? cellData)
    {
        base.Setup(cellData);
        var card = GetComponent<DailyTasksCard>()!;
        card.OnOver = OnRefreshNeeded;
        card.Render();
    }
}
