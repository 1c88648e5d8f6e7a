namespace Studio.Game;

/// <summary>What the player has chosen on this device. So far that is the language.</summary>
public sealed class PlayerPreferencesManager
{
    public const string LocaleKey = "Locale";

    /// <summary>The app's code of the language, for example "en-US".</summary>
    public string Locale
    {
        get => HasLocaleSet ? GameApp.Current.Preferences.GetString(LocaleKey) : "en-US";
        set => GameApp.Current.Preferences.SetString(LocaleKey, value);
    }

    public bool HasLocaleSet => GameApp.Current.Preferences.GetString(LocaleKey).Length > 0;
}
