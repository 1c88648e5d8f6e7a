using System.Collections.Frozen;

namespace Studio.Game;

/// <summary>
/// Gives priority to the font for the player's language, because languages that share characters draw them differently. All fonts are included in the
/// game.
/// </summary>
public sealed class FontManager
{
    private static readonly Logger _log = Logger.For<FontManager>();

    /// <summary>The languages with their own font, and the names of these fonts.</summary>
    private static readonly FrozenDictionary<string, string> _localeCodesToFolderNames = new Dictionary<string, string>
    {
        ["zh-CN"] = "SimplifiedChinese",
        ["zh-TW"] = "TraditionalChinese",
        ["ja"] = "Japanese",
        ["ko"] = "Korean",
        ["ru"] = "Russian",
    }.ToFrozenDictionary();

    /// <summary>Selects the font for the texts shown during startup, using the language of the last run.</summary>
    public Task<bool> EarlyInit(string locale) => OnSetLocale(locale);

    public Task<bool> Init(string locale) => OnSetLocale(locale);

    /// <summary>Selects the font for a language. Only affects texts created afterwards.</summary>
    public Task<bool> OnSetLocale(string locale)
    {
        if (GameApp.Current.Engine is { } engine)
        {
            engine.Fonts = engine.Fonts.ForLocale(locale);
        }

        return Task.FromResult(true);
    }

    /// <summary>Returns an empty string if the language uses the default fonts.</summary>
    public static string MapOneSkyLocaleToFontFolderName(string locale)
    {
        if (_localeCodesToFolderNames.TryGetValue(locale, out string? name))
        {
            return name;
        }

        _log.Debug($"Couldn't find appropriate font folder for {locale}, returning empty string");
        return "";
    }
}
