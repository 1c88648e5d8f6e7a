namespace Studio.Game;

/// <summary>The temple on the home screen, while it is open. The card goes when it closes, or when all doors are open.</summary>
public sealed class TempleCarouselView : LiveCarouselItem
{
    public TextLabel TimerLabel = null!;
    public TextLabel PickaxeLabel = null!;
    public ProgressBar Doors = null!;

    protected override void Render()
    {
        if (!ServiceLocator.Temple.IsActive)
        {
            OnRefreshNeeded?.Invoke();
            return;
        }

        TempleManager.GetStartEndTime(GameTime.Now, out _, out var end);
        Countdown.Begin(TimerLabel, end);
        PickaxeLabel.Text = StringUtils.FormatNumber(TempleManager.Pickaxes);
        Doors.GlideTo(ServiceLocator.Temple.GetState().DoorsCompleted, TempleBoard.DoorCount);
    }

    private Task OnPlayClicked() => ServiceLocator.Temple.BeginPlay("carousel");
}
