using System.Globalization;

namespace Studio.Game;

public sealed partial class PlayerPreferencesManager
{
    public const string LocaleKey = "Locale";

    private static readonly Logger _log = Logger.For<PlayerPreferencesManager>();

    /// <summary>The app's code of the language, for example "en-US". A new one shows in the texts that are made from then on.</summary>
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

    /// <summary>Has texts drawn with the faces of a language; false, and no change, when there is no such language.</summary>
    public Task<bool> SetEngineLocale(string oneSkyLocaleCode)
    {
        // Some systems know no languages at all, as in many containers; the game has the faces all the same.
        var known = CultureInfo.GetCultures(CultureTypes.AllCultures);
        if (known.Length > 1 && !Array.Exists(known, culture => culture.Name == oneSkyLocaleCode))
        {
            _log.Error($"There is no language '{oneSkyLocaleCode}': texts keep the faces they have");
            return Task.FromResult(false);
        }

        return ServiceLocator.Fonts.OnSetLocale(oneSkyLocaleCode);
    }
}
