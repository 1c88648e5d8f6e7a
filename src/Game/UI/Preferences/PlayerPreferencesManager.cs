namespace Studio.Game;

/// <summary>The player's settings on this device: volumes, vibration and language.</summary>
public sealed partial class PlayerPreferencesManager
{
    public const float DefaultMusicVolume = 1;
    public const float DefaultSFXVolume = 1;
    public const int DefaultHapticsState = 1;
    public const string MusicVolumeKey = "MusicVolume";
    public const string SoundVolumeKey = "SoundVolume";
    public const string HapticsKey = "Haptics";

    public event Action<float>? OnMusicVolumeChanged;

    public event Action<float>? OnSFXVolumeChanged;

    /// <summary>From 0 to 1.</summary>
    public float MusicVolume
    {
        get => Store.GetFloat(MusicVolumeKey, DefaultMusicVolume);
        set
        {
            Store.SetFloat(MusicVolumeKey, value);
            OnMusicVolumeChanged?.Invoke(value);
        }
    }

    /// <summary>From 0 to 1.</summary>
    public float SoundVolume
    {
        get => Store.GetFloat(SoundVolumeKey, DefaultSFXVolume);
        set
        {
            Store.SetFloat(SoundVolumeKey, value);
            OnSFXVolumeChanged?.Invoke(value);
        }
    }

    /// <summary>Mutes the volume, or restores its previous value.</summary>
    public void ToggleMusic() => MusicVolume = Toggle(MusicVolume, MusicVolumeKey);

    /// <inheritdoc cref="ToggleMusic"/>
    public void ToggleSound() => SoundVolume = Toggle(SoundVolume, SoundVolumeKey);

    public bool HapticsEnabled
    {
        get => Store.GetInt(HapticsKey, DefaultHapticsState) > 0;
        set => Store.SetInt(HapticsKey, value ? 1 : 0);
    }

    private static DevicePreferences Store => GameApp.Current.Preferences;

    private static float Toggle(float volume, string key)
    {
        string keyBefore = key + "BeforeMute";
        if (volume <= 0)
        {
            return Store.GetFloat(keyBefore, 1);
        }

        Store.SetFloat(keyBefore, volume);
        return 0;
    }

    /// <summary>Saves the settings immediately. They are also saved when the game quits.</summary>
    public void Save() => Store.Save();
}
