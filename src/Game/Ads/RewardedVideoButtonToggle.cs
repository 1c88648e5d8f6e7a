using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// Shows on a button whether it costs a video or a Skip-It. The button is grey if the player has neither. It is hidden once the player was told that
/// there is no video, or if they refused adverts.
/// </summary>
public sealed class RewardedVideoButtonToggle : Component
{
    /// <summary>"default" for a video, "skip_its" for a Skip-It.</summary>
    public StateSwitch SkipItsStateSwitch = null!;

    /// <summary>True if a Skip-It can replace the video.</summary>
    public bool CanUseSkipIts = true;

    /// <summary>True if an interstitial can replace the video when none is available.</summary>
    public bool CanUseItts;

    /// <summary>True if the button also works without an advert.</summary>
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

    /// <summary>Hides the button after the player was told that there is no video, and shows it again when one is available.</summary>
    private void SetGone(bool isGone)
    {
        if (isGone != _isGone)
        {
            _isGone = isGone;
            var group = _button!.SceneObject.GetOrAddComponent<CanvasGroup>();
            (group.Alpha, group.BlocksTouches) = (isGone ? 0 : 1, !isGone);
        }
    }

    /// <summary>Resets the button, because it may be reused for something else.</summary>
    protected override void OnDisable()
    {
        if (_button.Exists())
        {
            _button.LooksOff = false;
            SetGone(false);
        }
    }
}
