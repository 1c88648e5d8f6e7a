using System.Collections.Frozen;
using Studio.Engine;

namespace Studio.Game;

/// <summary>The word game's dictionaries, one for each language that has a word list.</summary>
public sealed class DAWGManager(AssetFolder? packagedData = null)
{
    public const string EnglishLocale = "en-US";

    private static readonly Logger _log = Logger.For<DAWGManager>();

    private static readonly FrozenDictionary<string, string> _files = new Dictionary<string, string>
    {
        [EnglishLocale] = "Dictionaries/dawg",
        ["fr"] = "Dictionaries/dawg-fr",
        ["de"] = "Dictionaries/dawg-de",
        ["es"] = "Dictionaries/dawg-es",
    }.ToFrozenDictionary();

    private readonly AssetFolder _packagedData = packagedData ?? CompiledContent.Resources;

    /// <summary>The dictionaries by locale. Null for a dictionary that can't be used.</summary>
    private readonly Dictionary<string, Dawg<bool>?> _dawgByLocale = [];

    /// <summary>
    /// Returns the locale of the words that a player gets: the player's or, if it has no words, English. Board, word list, dictionary and keyboard
    /// all use it.
    /// </summary>
    public static string GetWordLocale(string? locale) =>
        locale?.Split('-')[0] is { } language && _files.ContainsKey(language) ? language : EnglishLocale;

    /// <summary>Returns the name of the dictionary's file in the app's resources.</summary>
    public static string GetFileName(string? locale) => _files[GetWordLocale(locale)] + ".bin";

    public void Init() => LoadDawg(ServiceLocator.Preferences.Locale);

    /// <summary>Loads a dictionary again. If it can't be used, the reason is logged, and the game continues without it.</summary>
    public void LoadDawg(string? locale)
    {
        string file = GetFileName(locale);
        Dawg<bool>? dawg = null;
        try
        {
            dawg = Dawg<bool>.Load(File.OpenRead(Path.Combine(_packagedData.Root, file)));
        }
        catch (Exception e) when (e is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            _log.Error($"Can't load {file}, so every word will be accepted: {e.Message}");
        }

        _dawgByLocale[GetWordLocale(locale)] = dawg;
    }

    /// <summary>Also returns true for every word if the dictionary can't be used, so that players can continue.</summary>
    public bool IsWordValid(string? locale, string word) => GetDawg(locale) is not { } dawg || dawg[word];

    /// <summary>Returns all words with a prefix in alphabetical order, including the prefix itself if it is a word.</summary>
    public IEnumerable<(string Word, bool Payload)> GetWordsWithPrefix(string? locale, string prefix) => GetDawg(locale)?.MatchPrefix(prefix) ?? [];

    private Dawg<bool>? GetDawg(string? locale)
    {
        locale = GetWordLocale(locale);
        if (!_dawgByLocale.ContainsKey(locale))
        {
            LoadDawg(locale);
        }

        return _dawgByLocale[locale];
    }
}
