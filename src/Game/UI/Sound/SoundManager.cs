using Studio.Engine;

namespace Studio.Game;

/// <summary>Plays sound clips and music at the player's chosen volumes.</summary>
public sealed partial class SoundManager
{
    /// <summary>The music of the lobby.</summary>
    public const string BGM_Main = "MainTheme";

    /// <summary>The music of a match.</summary>
    public const string BGM_Game = "GameTheme_01";

    /// <summary>Raised when the device is muted (true) or unmuted (false).</summary>
    public event Action<bool>? OnDeviceMuteStateChanged;

    /// <summary>True if the device is muted, so that nothing the game plays can be heard.</summary>
    public bool IsDeviceMuted => Mixer?.IsDeviceMuted ?? true;

    /// <summary>Null in a game without a screen, which is silent.</summary>
    private static AudioMixer? Mixer => GameApp.Current.Engine?.Audio;

    public void Init()
    {
        TearDown();
        SyncMusicVolume();
        ServiceLocator.Preferences.OnMusicVolumeChanged += OnMusicVolumeChanged;
        ScreenShownViewEvent.Subscribe(OnScreenShown);
        if (Mixer is { } mixer)
        {
            mixer.DeviceMuteChanged += UpdateDeviceMuteState;
        }
    }

    public void TearDown()
    {
        ServiceLocator.Preferences.OnMusicVolumeChanged -= OnMusicVolumeChanged;
        ScreenShownViewEvent.Unsubscribe(OnScreenShown);
        if (Mixer is { } mixer)
        {
            mixer.DeviceMuteChanged -= UpdateDeviceMuteState;
        }
    }

    /// <summary>Plays a clip once, after a delay in real time.</summary>
    public void PlayClip(string clipName, float delay = 0)
    {
        if (Mixer is not { } mixer)
        {
            return;
        }

        float volume = ServiceLocator.Preferences.SoundVolume;
        double length = mixer.LengthOf(clipName);
        bool isJingle = length >= JingleSeconds;
        // Varies the pitch of short sounds slightly, so that repeated ones are less tiring.
        float pitch = isJingle ? 1 : 0.97f + 0.06f * GameApp.Current.Engine!.Random.NextSingle();
        if (mixer.Play(clipName, volume, pitch, Math.Max(0, delay)) is not null && isJingle && volume > 0)
        {
            Duck(Math.Max(0, delay), length);
        }
    }

    /// <summary>Stops all instances of a clip.</summary>
    public void StopSound(string clipName) => Mixer?.Stop(clipName);

    /// <summary>Crossfades to another song, which then loops without a gap.</summary>
    public void SwitchBGM(string songName) => Mixer?.PlaySong(songName);

    public void Mute() => SetMuted(true);

    public void Unmute() => SetMuted(false);

    public void UpdateDeviceMuteState(bool isMuted) => OnDeviceMuteStateChanged?.Invoke(isMuted);

    private static void SetMuted(bool isMuted)
    {
        if (Mixer is { } mixer)
        {
            mixer.IsMuted = isMuted;
        }
    }

    /// <summary>Matches have their own song.</summary>
    private void OnScreenShown(ViewEvent evt) =>
        SwitchBGM(evt.ScreenShown.ScreenId is MainScene.GameScreenViewIdDefault or MainScene.GameScreenViewMiniId ? BGM_Game : BGM_Main);

    private void OnMusicVolumeChanged(float volume) => SyncMusicVolume();
}
