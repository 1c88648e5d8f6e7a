/*
 * Groups texts by language and by sheet for LocalizationManager, which searches Locales if the
 * downloaded set is for another language.
 */
namespace Studio.Game;

/// <summary>The English texts built into the app.</summary>
public sealed class LocalizationPackage
{
    public Dictionary<string, LocalizationSet> Locales { get; } = [];

    public Dictionary<LocalizationSheet, IDictionary<string, string>> CanonicalStrings { get; } = [];

    public Dictionary<string, string> CanonicalStorePresence { get; } = [];

    public List<string>? SupportedLocales { get; set; }
}
