namespace Studio.Game;

/// <summary>Sets the app icon for the player's language.</summary>
public static class AppIconManager
{
    private static readonly Logger _log = Logger.For(typeof(AppIconManager));

    public static void UpdateAppIconBasedOnLocale(string localeCode, string previousLocaleCode) =>
        UpdateAppIconBasedOnIconName(localeCode, previousLocaleCode);

    public static void UpdateAppIconBasedOnIconName(string iconName, string previousIconName)
    {
        var device = GameApp.Current.Device;
        if (AlternateIconNameIsMeaningfullyDifferent(device.AlternateIconName, iconName)
            && AlternateIconNameIsMeaningfullyDifferent(previousIconName, iconName))
        {
            device.AlternateIconName = iconName;
        }
    }

    /// <summary>Returns true if the icons differ. Null and an empty name are the same.</summary>
    public static bool AlternateIconNameIsMeaningfullyDifferent(string? oldName, string? newName)
    {
        bool isDifferent = (oldName ?? "") != (newName ?? "");
        _log.Info($"Existing icon: {oldName} new icon: {newName}, different: {isDifferent}");
        return isDifferent;
    }
}
