namespace Studio.Game;

/// <summary>The card of pick-a-prize on the home screen: ready to play, or in its cooldown.</summary>
public sealed class PickPrizeCarouselView : CarouselScrollerItem
{
    /// <summary>"play" and "play_again".</summary>
    public StateSwitch Look = null!;

    public TextLabel TimerLabel = null!;

    public override void Setup(BaseScrollerCellData? cellData)
    {
        base.Setup(cellData);
        Render();
    }

    private void Render()
    {
        var run = ServiceLocator.PickPrize.GetState();
        Look.SafeSetState(run.Cooldown ? "play_again" : "play");
        if (run.Cooldown)
        {
            Countdown.Begin(TimerLabel, run.CooldownTimestamp.ToDateTime(), Render);
        }
    }

    private Task OnPlayClicked() => ServiceLocator.PickPrize.BeginPlay("carousel");
}
