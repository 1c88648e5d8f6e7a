namespace Studio.Game;

/// <summary>Finds the texts that players read, in their language.</summary>
public interface ILocalizationManager
{
    /// <summary>Makes texts available for the start, before anything can be downloaded.</summary>
    Task<bool> EarlyInit(string persistentDataPath);

    /// <summary>Brings all texts of the player's language.</summary>
    Task<bool> Init();

    /// <summary>Brings the texts of another language to the device, in any case anew: a start in that language needs the line, too. False when they can't be had.</summary>
    Task<bool> Fetch(string locale);

    /// <param name="key">The text's key, in any letter case and with blanks or underscores.</param>
    /// <param name="subParams">The values of the text's placeholders.</param>
    /// <param name="fallback">Shown when the key is missing, in place of the key.</param>
    /// <param name="fallbackLocale">The language to try when the player's has no texts.</param>
    string Localize(
        LocalizationSheet sheet,
        string key,
        IReadOnlyDictionary<string, string>? subParams = null,
        string? fallback = null,
        string? fallbackLocale = null);

    /// <summary>The text in every language that the game offers.</summary>
    Dictionary<string, string> LocalizeForAllLanguages(
        LocalizationSheet sheet,
        string key,
        IReadOnlyDictionary<string, string>? subParams = null,
        string? fallback = null,
        string? fallbackLocale = null);

    /// <summary>Whether the player's language has the text itself.</summary>
    bool HasKey(LocalizationSheet sheet, string key);

    /// <summary>For tools that write texts; the running game makes none.</summary>
    bool CreateKey(LocalizationSheet sheet, string key, string text, out string formattedKey, bool shouldOverwrite = false);

    bool IsFullyLoaded { get; }

    List<string> GetSupportedLocales();

    LocalizationSet? GetActiveLocSet();
}
