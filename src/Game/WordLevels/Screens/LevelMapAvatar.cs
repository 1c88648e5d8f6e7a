/*
 * Shows a profile picture that follows profile updates, and animates it around a change of map.
 * Render subscribes to the updates and OnDestroy ends the subscription. For a change of map, the
 * picture first shrinks away and later pops back in, and its floating stops and restarts with it.
 */
using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>The player's picture, floating above a level of a map. Hidden while the map changes.</summary>
public sealed class LevelMapAvatar : Component
{
    private const float TransitionSeconds = 0.3f;
    private const float ShineSeconds = 0.5f;

    public RoundAvatar AvatarIconHolder = null!;

    /// <summary>Moves the picture up and down.</summary>
    public ClipPlayer Floater = null!;

    /// <summary>Shines when the picture reappears.</summary>
    public CanvasGroup? AppearShine;

    /// <summary>
    /// Remembered so that the handler is removed from the very object it was added to.
    /// </summary>
    private ProfileManager? _followed;

    /// <summary>Shows the player's picture, and updates it when it changes.</summary>
    public void Render(PlayerProfile profile)
    {
        // Without this, a second call to Render would subscribe twice and draw each update twice.
        Unfollow();
        _followed = ServiceLocator.Social.Profiles;
        _followed.OnMyProfileUpdated += OnProfileUpdated;
        OnProfileUpdated(profile);
    }

    public void StartFloatingAnimation() => Floater.Play("float");

    public void StopFloatingAnimation() => Floater.Reset();

    public Task ShrinkAndHideForRegionTransition()
    {
        StopFloatingAnimation();
        return Transform.ScaleTo(0, TransitionSeconds).Ease(Ease.InBack).Ended;
    }

    public async Task PopBackInFromRegionTransition()
    {
        if (AppearShine.Exists())
        {
            AppearShine.SceneObject.SetActive(true);
            AppearShine.Alpha = 1;
        }

        ServiceLocator.Sound.PlayClip("StarAppear");
        Transform.LocalScale = Vector3.Zero;
        await Transform.ScaleTo(1, TransitionSeconds).Ease(Ease.OutBack).Ended;
        // The object may have been destroyed while the animation was awaited.
        if (!IsDestroyed)
        {
            StartFloatingAnimation();
            // The shine stays at full strength for 0.5 seconds, fades during the next 0.5, and is
            // then switched off.
            AppearShine.Live()?.FadeTo(0, ShineSeconds).Delay(ShineSeconds).OnComplete(() => AppearShine.SafeSetActive(false));
        }
    }

    protected override void OnDestroy() => Unfollow();

    private void OnProfileUpdated(PlayerProfile profile) => AvatarIconHolder.Show(profile);

    private void Unfollow()
    {
        if (_followed is not null)
        {
            _followed.OnMyProfileUpdated -= OnProfileUpdated;
        }
    }
}
