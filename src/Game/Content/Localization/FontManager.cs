using System.Collections.Frozen;

namespace Studio.Game;

/// <summary>
/// Puts the face of the player's language before the others, since languages that share letters draw them differently. Every
/// face comes with the game.
/// </summary>
public sealed class FontManager
{
    private static readonly Logger _log = Logger.For<FontManager>();

    /// <summary>The languages with a face of their own, and what it is called.</summary>
    private static readonly FrozenDictionary<string, string> _localeCodesToFolderNames = new Dictionary<string, string>
    {
        ["zh-CN"] = "SimplifiedChinese",
        ["zh-TW"] = "TraditionalChinese",
        ["ja"] = "Japanese",
        ["ko"] = "Korean",
        ["ru"] = "Russian",
    }.ToFrozenDictionary();

    /// <summary>Sets the start's own texts in the language of the last run.</summary>
    public Task<bool> EarlyInit(string locale) => OnSetLocale(locale);

    public Task<bool> Init(string locale) => OnSetLocale(locale);

    /// <summary>Texts that are made from now on use the language's face.</summary>
    public Task<bool> OnSetLocale(string locale)
    {
        if (GameApp.Current.Engine is { } engine)
        {
            engine.Fonts = engine.Fonts.ForLocale(locale);
        }

        return Task.FromResult(true);
    }

    /// <summary>Empty for a language that the usual faces serve.</summary>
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
