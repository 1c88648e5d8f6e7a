namespace Studio.Game;

/// <summary>The tasks of the day on the home screen. The card goes when all is done and the chest is open.</summary>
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
