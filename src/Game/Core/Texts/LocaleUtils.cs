namespace Studio.Game;

/// <summary>The codes under which the game knows its languages, and what follows from them.</summary>
public static partial class LocaleUtils
{
    /// <summary>The name of a language's texts in the asset manifest.</summary>
    public static string GetManifestKey(string localeCode) => $"Localization-{localeCode}.bin";

    /// <summary>The published file of one version of a language's texts.</summary>
    public static string GetManifestFileName(string localeCode, string buildNumber) =>
        $"Localization-{localeCode}-{buildNumber}-{Environment.GetNonEditorPlatform()}.bin";

    public static string GetLocaleNameInNativeLanguage(string localeCode) =>
        LocaleGetNativeLanguageName.GetLocaleNameInNativeLanguage(localeCode);

    /// <summary>The engine's code of a language.</summary>
    public static string MapOneSkyLocaleToEngineLocale(string localeCode) => localeCode == "en-US" ? "en" : localeCode;

    public static string MapOneSkyLocaleToFontFolderName(string localeCode) => FontManager.MapOneSkyLocaleToFontFolderName(localeCode);

    /// <summary>The game's code of the device's language; one that the game does not know comes back as it is.</summary>
    public static string MapDeviceLocaleToOneSkyLocale(string language, string region, string languageId) => language switch
    {
        "en" => "en-US",
        "pt" => "pt-BR",
        "es" or "it" or "ru" or "fr" or "de" or "ja" or "ko" => language,
        "zh" => region is "TW" or "HK" or "MO" ? "zh-TW" : "zh-CN",
        _ => languageId.Replace('_', '-'),
    };
}
