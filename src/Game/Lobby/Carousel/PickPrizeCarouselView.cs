/*
 * Render reads the state of pick-a-prize and keeps the end of the rest in _restEnd. Update counts
 * down from that field alone and, once the end has come, calls Render to read the state again.
 */
namespace Studio.Game;

/// <summary>Pick-a-prize on the home screen: ready, or resting for some hours.</summary>
public sealed class PickPrizeCarouselView : CarouselScrollerItem
{
    /// <summary>"play" and "play_again".</summary>
    public StateSwitch Look = null!;

    public TextLabel TimerLabel = null!;

    private DateTime? _restEnd;

    public override void Setup(BaseScrollerCellData? cellData)
    {
        base.Setup(cellData);
        Render();
    }

    protected override void Update()
    {
        if (_restEnd is { } end)
        {
            if (GameTime.Now >= end)
            {
                Render();
            }
            else
            {
                TimerLabel.Text = StringUtils.FormatTimeShort(end - GameTime.Now, includeComma: true);
            }
        }
    }

    private void Render()
    {
        var run = ServiceLocator.PickPrize.GetState();
        // Null stops the countdown: Update then does nothing until Setup draws the card again.
        _restEnd = run.Cooldown ? run.CooldownTimestamp.ToDateTime() : null;
        Look.SafeSetState(run.Cooldown ? "play_again" : "play");
    }

    private Task OnPlayClicked() => ServiceLocator.PickPrize.BeginPlay("carousel");
}
