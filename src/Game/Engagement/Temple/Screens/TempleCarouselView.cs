/*
 * Shows the temple's remaining time, pickaxes and completed doors on a carousel card. Setup draws
 * the card at once, and Update redraws it about twice a second. When Render finds the temple
 * inactive, it asks for a refresh instead of drawing.
 */
namespace Studio.Game;

/// <summary>The temple on the home screen, while it is open. The card goes when it closes, or when all doors are open.</summary>
public sealed class TempleCarouselView : CarouselScrollerItem
{
    private const float TickSeconds = 0.5f;

    public TextLabel TimerLabel = null!;
    public TextLabel PickaxeLabel = null!;
    public ProgressBar Doors = null!;

    private double _lastTick;
    private bool _isThere;

    public override void Setup(BaseScrollerCellData? cellData)
    {
        base.Setup(cellData);
        _isThere = true;
        Render();
    }

    protected override void Update()
    {
        // A card drawn at 10.0 seconds is redrawn on the first frame after 10.5.
        if (_isThere && App.Clock.RealTime > _lastTick + TickSeconds)
        {
            Render();
        }
    }

    private void Render()
    {
        _lastTick = App.Clock.RealTime;
        if (!ServiceLocator.Temple.IsActive)
        {
            // Stops Update from rendering, so the refresh is not requested again until Setup has
            // run.
            _isThere = false;
            OnRefreshNeeded?.Invoke();
            return;
        }

        TempleManager.GetStartEndTime(GameTime.Now, out _, out var end);
        TimerLabel.Text = StringUtils.FormatTime(end - GameTime.Now, 2);
        PickaxeLabel.Text = StringUtils.FormatNumber(TempleManager.Pickaxes);
        Doors.GlideTo(ServiceLocator.Temple.GetState().DoorsCompleted, TempleBoard.DoorCount);
    }

    private Task OnPlayClicked() => ServiceLocator.Temple.BeginPlay("carousel");
}
