namespace Studio.Game;

/// <summary>Provides the game's texts in the player's language.</summary>
public interface ILocalizationManager
{
    /// <summary>Loads texts for the startup, before anything can be downloaded.</summary>
    Task<bool> EarlyInit(string persistentDataPath);

    /// <summary>Loads all texts of the player's language.</summary>
    Task<bool> Init();

    /// <summary>
    /// Downloads the texts of another language, even if they are already on the device, because starting in that language requires a connection
    /// anyway. Returns false on failure.
    /// </summary>
    Task<bool> Fetch(string locale);

    /// <param name="key">The text key. Case is ignored, and spaces are equivalent to underscores.</param>
    /// <param name="subParams">The values of the text's placeholders.</param>
    /// <param name="fallback">Returned if the key is missing. By default the key itself is returned.</param>
    /// <param name="fallbackLocale">The language to use if there are no texts in the player's language.</param>
    string Localize(
        LocalizationSheet sheet,
        string key,
        IReadOnlyDictionary<string, string>? subParams = null,
        string? fallback = null,
        string? fallbackLocale = null);

    /// <summary>Returns the text in all supported languages.</summary>
    Dictionary<string, string> LocalizeForAllLanguages(
        LocalizationSheet sheet,
        string key,
        IReadOnlyDictionary<string, string>? subParams = null,
        string? fallback = null,
        string? fallbackLocale = null);

    /// <summary>Returns whether the text exists in the player's language.</summary>
    bool HasKey(LocalizationSheet sheet, string key);

    /// <summary>Only for tools that create texts. The game's own implementation always returns false.</summary>
    bool CreateKey(LocalizationSheet sheet, string key, string text, out string formattedKey, bool shouldOverwrite = false);

    bool IsFullyLoaded { get; }

    List<string> GetSupportedLocales();

    LocalizationSet? GetActiveLocSet();
}
