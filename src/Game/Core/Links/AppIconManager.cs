namespace Studio.Game;

/// <summary>Gives the app the icon of the player's language.</summary>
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

    /// <summary>Whether two icons differ. No name and an empty one are the same.</summary>
    public static bool AlternateIconNameIsMeaningfullyDifferent(string? oldName, string? newName)
    {
        bool isDifferent = (oldName ?? "") != (newName ?? "");
        _log.Info($"Existing icon: {oldName} new icon: {newName}, different: {isDifferent}");
        return isDifferent;
    }
}
