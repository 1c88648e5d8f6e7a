namespace Studio.Game;

/// <summary>An entry of a carousel that follows what it tells of while the player looks on.</summary>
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

    /// <summary>Shows how things stand.</summary>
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
