namespace Studio.Game;

/// <summary>An entry about something that goes on while the player looks at it: it is drawn anew twice a second.</summary>
public abstract class LiveCarouselItem : CarouselScrollerItem
{
    private const double SecondsBetweenLooks = 0.5;

    private double _nextLook;

    public override void Setup(BaseScrollerCellData? cellData)
    {
        base.Setup(cellData);
        Look();
    }

    protected override void Update()
    {
        if (App.Clock.RealTime >= _nextLook)
        {
            Look();
        }
    }

    /// <summary>Shows how things stand now.</summary>
    protected abstract void Render();

    private void Look()
    {
        _nextLook = App.Clock.RealTime + SecondsBetweenLooks;
        if (data is not null)
        {
            Render();
        }
    }
}
