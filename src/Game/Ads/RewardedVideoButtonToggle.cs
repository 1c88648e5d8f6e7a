using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// Tells on a button what it takes: a video or, for those who have one, a Skip-It. The button is grey while there is neither, and not there for
/// who has refused adverts.
/// </summary>
public sealed class RewardedVideoButtonToggle : Component
{
    /// <summary>"default" for a video, "skip_its" for a Skip-It.</summary>
    public StateSwitch SkipItsStateSwitch = null!;

    /// <summary>A Skip-It may stand in for the video.</summary>
    public bool CanUseSkipIts = true;

    /// <summary>Where there is no video, an advert that comes between does as well.</summary>
    public bool CanUseItts;

    /// <summary>The button does its work without an advert, too.</summary>
    public bool IsAlwaysReady;

    private readonly Pulse _looks = new(0.5);
    private Button? _button;

    protected override void Update()
    {
        if (!_looks.Beats())
        {
            return;
        }

        bool canSkip = CanUseSkipIts && SkipIts.CanSkip;
        SkipItsStateSwitch.State = canSkip ? "skip_its" : "default";
        _button ??= GetComponentInParent<Button>();
        if (_button is null)
        {
            return;
        }

        if (!canSkip && !IsAlwaysReady && !SpawnRewardedVideo.IsPossible)
        {
            _button.SceneObject.SetActive(false);
        }
        else
        {
            _button.LooksOff = !(canSkip || IsAlwaysReady || (CanUseItts ? SpawnRewardedVideo.CanWatchAny : ServiceLocator.Ads.IsRewardedVideoAvailable()));
        }
    }

    /// <summary>The button may ask for something else now.</summary>
    protected override void OnDisable()
    {
        if (_button.Exists())
        {
            _button.LooksOff = false;
        }
    }
}
