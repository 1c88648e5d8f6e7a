namespace Studio.Game;

/// <summary>The header of a section in the events tab.</summary>
public sealed class EventsTabHeaderItem : CarouselScrollerItem
{
    public TextLabel Label = null!;

    public override void Setup(BaseScrollerCellData? cellData)
    {
        base.Setup(cellData);
        Label.Text = (cellData as EventsTabCellData)?.HeaderText ?? "";
    }
}
