using Studio.Engine;

namespace Studio.Game;

/// <summary>Tells on a button what it takes: a video or, for those who have one, a Skip-It.</summary>
public sealed class RewardedVideoButtonToggle : Component
{
    /// <summary>"default" for a video, "skip_its" for a Skip-It.</summary>
    public StateSwitch SkipItsStateSwitch = null!;

    private readonly Pulse _looks = new(0.5);

    protected override void Update()
    {
        if (_looks.Beats())
        {
            SkipItsStateSwitch.State = SkipIts.CanSkip ? "skip_its" : "default";
        }
    }
}
