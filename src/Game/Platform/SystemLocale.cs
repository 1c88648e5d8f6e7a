namespace Studio.Game;

/// <summary>Returns the device's locale as a language tag.</summary>
public static class SystemLocale
{
    public static string GetSystemLocale() =>
        GameApp.Current.Device.LocaleIdentifier is { Length: > 0 } name ? name.Replace('_', '-') : "en-US";
}
