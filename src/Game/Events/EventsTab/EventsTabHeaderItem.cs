namespace Studio.Game;

/// <summary>Tells what the events below it have in common.</summary>
public sealed class EventsTabHeaderItem : CarouselScrollerItem
{
    public TextLabel Label = null!;

    public override void Setup(BaseScrollerCellData? cellData)
    {
        base.Setup(cellData);
        Label.Text = (cellData as EventsTabCellData)?.HeaderText ?? "";
    }
}
