using System.Globalization;

namespace Studio.Game;

public sealed partial class PlayerPreferencesManager
{
    public const string LocaleKey = "Locale";

    private static readonly Logger _log = Logger.For<PlayerPreferencesManager>();

    /// <summary>The code of the game's language, such as "en-US". A change only affects texts that are created afterwards.</summary>
    public string Locale
    {
        get => HasLocaleSet ? Store.GetString(LocaleKey) : "en-US";
        set
        {
            string old = Locale;
            Store.SetString(LocaleKey, value);
            SetEngineLocale(value).WrapErrors();
            AppIconManager.UpdateAppIconBasedOnLocale(value, old);
        }
    }

    public bool HasLocaleSet => Store.GetString(LocaleKey).Length > 0;

    /// <summary>Selects the fonts for a language. Returns false and changes nothing if the language doesn't exist.</summary>
    public Task<bool> SetEngineLocale(string oneSkyLocaleCode)
    {
        // Some systems, such as many containers, have no list of languages. The game still has its fonts.
        var known = CultureInfo.GetCultures(CultureTypes.AllCultures);
        if (known.Length > 1 && !Array.Exists(known, culture => culture.Name == oneSkyLocaleCode))
        {
            _log.Error($"Unknown language '{oneSkyLocaleCode}', so the fonts stay unchanged");
            return Task.FromResult(false);
        }

        return ServiceLocator.Fonts.OnSetLocale(oneSkyLocaleCode);
    }
}
