namespace Studio.Game;

/// <summary>Maps the language codes of the game.</summary>
public static partial class LocaleUtils
{
    /// <summary>Returns the name of a language's texts in the asset manifest.</summary>
    public static string GetManifestKey(string localeCode) => $"Localization-{localeCode}.bin";

    /// <summary>Returns the file name of one published version of a language's texts.</summary>
    public static string GetManifestFileName(string localeCode, string buildNumber) =>
        $"Localization-{localeCode}-{buildNumber}-{Environment.GetNonEditorPlatform()}.bin";

    public static string GetLocaleNameInNativeLanguage(string localeCode) =>
        LocaleGetNativeLanguageName.GetLocaleNameInNativeLanguage(localeCode);

    /// <summary>Returns the engine's code of a language.</summary>
    public static string MapOneSkyLocaleToEngineLocale(string localeCode) => localeCode == "en-US" ? "en" : localeCode;

    public static string MapOneSkyLocaleToFontFolderName(string localeCode) => FontManager.MapOneSkyLocaleToFontFolderName(localeCode);

    /// <summary>Returns the game's code for the device's language. Languages that the game doesn't have are returned unchanged.</summary>
    public static string MapDeviceLocaleToOneSkyLocale(string language, string region, string languageId) => language switch
    {
        "en" => "en-US",
        "pt" => "pt-BR",
        "es" or "it" or "ru" or "fr" or "de" or "ja" or "ko" => language,
        "zh" => region is "TW" or "HK" or "MO" ? "zh-TW" : "zh-CN",
        _ => languageId.Replace('_', '-'),
    };
}
