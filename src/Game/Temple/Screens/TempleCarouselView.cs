namespace Studio.Game;

/// <summary>The temple's card on the home screen. It disappears when the temple closes or all doors are open.</summary>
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
