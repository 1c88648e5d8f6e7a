using System.Collections.Frozen;

namespace Studio.Game;

/// <summary>The names of the languages in the languages themselves.</summary>
public static class LocaleGetNativeLanguageName
{
    private static readonly Lazy<FrozenDictionary<string, string>> _names = new(() =>
        Studio.Engine.AssetFolder.Default.Find("language_names", ".txt") is { } path
            ? File.ReadLines(path).Select(line => line.Split('=', 2)).ToFrozenDictionary(row => row[0], row => row[1])
            : FrozenDictionary<string, string>.Empty);

    /// <summary>Returns a language's own name. The country is left out if the game has only one variant of the language.</summary>
    public static string GetLocaleNameInNativeLanguage(string localeCode) => localeCode switch
    {
        "en-US" => "English",
        "es" => "Español",
        "pt-BR" => "Português",
        _ => GetOneSkyLocaleNameInNativeLanguage(localeCode),
    };

    /// <summary>Returns the code itself if it is unknown.</summary>
    public static string GetOneSkyLocaleNameInNativeLanguage(string localeCode) => _names.Value.GetValueOrDefault(localeCode, localeCode);
}
