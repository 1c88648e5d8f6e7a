using System.Collections.Frozen;

namespace Studio.Game;

/// <summary>What each language is called by those who speak it.</summary>
public static class LocaleGetNativeLanguageName
{
    private static readonly Lazy<FrozenDictionary<string, string>> _names = new(() =>
        Studio.Engine.AssetFolder.Default.Find("language_names", ".txt") is { } path
            ? File.ReadLines(path).Select(line => line.Split('=', 2)).ToFrozenDictionary(row => row[0], row => row[1])
            : FrozenDictionary<string, string>.Empty);

    /// <summary>A language's own name, without its country where the game knows it in one form only.</summary>
    public static string GetLocaleNameInNativeLanguage(string localeCode) => localeCode switch
    {
        "en-US" => "English",
        "es" => "Español",
        "pt-BR" => "Português",
        _ => GetOneSkyLocaleNameInNativeLanguage(localeCode),
    };

    /// <summary>An unknown code names itself.</summary>
    public static string GetOneSkyLocaleNameInNativeLanguage(string localeCode) => _names.Value.GetValueOrDefault(localeCode, localeCode);
}
