namespace Studio.Game;

/// <summary>An item whose content changes while the player looks at it. It is updated twice a second.</summary>
public abstract class LiveCarouselItem : CarouselScrollerItem
{
    private readonly Pulse _looks = new(0.5);

    public override void Setup(BaseScrollerCellData? cellData)
    {
        base.Setup(cellData);
        if (data is not null)
        {
            _looks.Restart();
            Render();
        }
    }

    protected override void Update()
    {
        if (data is not null && _looks.Beats())
        {
            Render();
        }
    }

    /// <summary>Shows the current state.</summary>
    protected abstract void Render();
}
