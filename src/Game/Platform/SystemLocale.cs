namespace Studio.Game;

/// <summary>The device's language as a tag.</summary>
public static class SystemLocale
{
    public static string GetSystemLocale() =>
        GameApp.Current.Device.LocaleIdentifier is { Length: > 0 } name ? name.Replace('_', '-') : "en-US";
}
