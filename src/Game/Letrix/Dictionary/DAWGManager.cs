using System.Collections.Frozen;
using Studio.Engine;

namespace Studio.Game;

/// <summary>The dictionaries of the word game, one for each language that has its own.</summary>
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

    /// <summary>The dictionaries by their locales; null for one that can't be used.</summary>
    private readonly Dictionary<string, Dawg<bool>?> _dawgByLocale = [];

    /// <summary>
    /// The locale whose words a player gets: that of their language or, when it has no words, English. Board, word list, dictionary
    /// and keyboard all go by this one.
    /// </summary>
    public static string GetWordLocale(string? locale) =>
        locale?.Split('-')[0] is { } language && _files.ContainsKey(language) ? language : EnglishLocale;

    /// <summary>The dictionary's file among the app's resources.</summary>
    public static string GetFileName(string? locale) => _files[GetWordLocale(locale)] + ".bin";

    public void Init() => LoadDawg(ServiceLocator.Preferences.Locale);

    /// <summary>Reads a dictionary anew. One that can't be used is logged with the reason, and the game goes on without it.</summary>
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
            _log.Error($"{file} can't be used, so every word counts as one: {e.Message}");
        }

        _dawgByLocale[GetWordLocale(locale)] = dawg;
    }

    /// <summary>True also for every word of a language whose dictionary can't be used: players must be able to go on.</summary>
    public bool IsWordValid(string? locale, string word) => GetDawg(locale) is not { } dawg || dawg[word];

    /// <summary>Finds all words that begin with a prefix, in alphabetical order. The prefix itself is among them when it is a word.</summary>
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
