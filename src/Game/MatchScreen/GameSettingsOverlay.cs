/*
 * Lets the player flip three preferences, each of which is written to the preferences manager at
 * once. The toggle handlers then call Refresh, which reads the values back, so the switches follow
 * the preferences and Close has nothing to save or revert. Show hands its caller a task that Close
 * completes.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>Settings for music, sounds and vibration that can be changed during a match.</summary>
public sealed class GameSettingsOverlay : Component
{
    public RectTransform Box = null!;
    public StateSwitch MusicSwitch = null!;
    public StateSwitch SfxSwitch = null!;
    public StateSwitch HapticsSwitch = null!;

    /// <summary>
    /// Not null only while the overlay is open, so it also serves as the open flag.
    /// </summary>
    private TaskCompletionSource? _closePromise;

    private static PlayerPreferencesManager Preferences => ServiceLocator.Preferences;

    /// <summary>Completes when the player closes the overlay.</summary>
    public Task Show()
    {
        // A second call while the overlay is open gets the same task and doesn't restart the
        // animation.
        if (_closePromise is null)
        {
            _closePromise = new TaskCompletionSource();
            SceneObject.SetActive(true);
            Box.LocalScale = new System.Numerics.Vector3(0.7f);
            Box.ScaleTo(1, 0.25f).Ease(Ease.OutBack);
            Refresh();
        }

        return _closePromise.Task;
    }

    public void Close()
    {
        SceneObject.SetActive(false);
        // Does nothing if the overlay isn't open, so Close can be called at any time.
        _closePromise?.TrySetResult();
        _closePromise = null;
    }

    private static string OnOrOff(bool isOn) => isOn ? "on" : "off";

    private void Refresh()
    {
        // Music and sounds are stored as volumes: 0 shows "off", and 0.3 shows "on".
        MusicSwitch.SetState(OnOrOff(Preferences.MusicVolume > 0));
        SfxSwitch.SetState(OnOrOff(Preferences.SoundVolume > 0));
        HapticsSwitch.SetState(OnOrOff(Preferences.HapticsEnabled));
    }

    private void OnMusicToggled()
    {
        Preferences.ToggleMusic();
        Refresh();
    }

    private void OnSfxToggled()
    {
        Preferences.ToggleSound();
        Refresh();
    }

    /// <summary>Vibrates for both changes, so turning vibration off must vibrate first.</summary>
    private void OnHapticsToggled()
    {
        if (Preferences.HapticsEnabled)
        {
            ServiceLocator.Haptics.PlayExpression(HapticsExpression.NotificationFailure);
            Preferences.HapticsEnabled = false;
        }
        else
        {
            Preferences.HapticsEnabled = true;
            ServiceLocator.Haptics.PlayExpression(HapticsExpression.NotificationSuccess);
        }

        Refresh();
    }
}
