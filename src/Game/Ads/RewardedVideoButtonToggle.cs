using Studio.Engine;

namespace Studio.Game;

/// <summary>Tells on a button what it takes: a video or, for those who have one, a Skip-It.</summary>
public sealed class RewardedVideoButtonToggle : Component
{
    private const double TickRate = 0.5;

    /// <summary>"default" for a video, "skip_its" for a Skip-It.</summary>
    public StateSwitch SkipItsStateSwitch = null!;

    private double _nextRefresh;

    /// <summary>A layout that is only looked at shows no player's things.</summary>
    protected override void Awake() => Enabled = GameApp.CurrentOrNull is not null;

    protected override void Start() => Refresh();

    protected override void Update()
    {
        if (App.Clock.Time >= _nextRefresh)
        {
            Refresh();
        }
    }

    private void Refresh()
    {
        _nextRefresh = App.Clock.Time + TickRate;
        SkipItsStateSwitch.State = SkipIts.CanSkip ? "skip_its" : "default";
    }
}
