using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// Tells on a button what it takes: a video or, for those who have one, a Skip-It. The button is grey while there is neither, and not there for
/// who has read so, or has refused adverts.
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
    private bool _isGone;

    protected override void Update()
    {
        if (!_looks.Beats())
        {
            return;
        }

        bool canSkip = CanUseSkipIts && SkipIts.CanSkip && (!IsAlwaysReady || ServiceLocator.Ads.IsInterstitialReady());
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
            bool isReady = canSkip || IsAlwaysReady || (CanUseItts ? SpawnRewardedVideo.CanWatchAny : ServiceLocator.Ads.IsRewardedVideoAvailable());
            _button.LooksOff = !isReady;
            SetGone(!isReady && ServiceLocator.Ads.HasToldOfNone);
        }
    }

    /// <summary>Who has read that there is no video doesn't need the button; it comes back with one.</summary>
    private void SetGone(bool isGone)
    {
        if (isGone != _isGone)
        {
            _isGone = isGone;
            var group = _button!.SceneObject.GetOrAddComponent<CanvasGroup>();
            (group.Alpha, group.BlocksTouches) = (isGone ? 0 : 1, !isGone);
        }
    }

    /// <summary>The button may ask for something else now.</summary>
    protected override void OnDisable()
    {
        if (_button.Exists())
        {
            _button.LooksOff = false;
            SetGone(false);
        }
    }
}
