/*
 * Converts language codes by looking them up in four frozen tables, and returns a code unchanged
 * when its table has no entry, so the tables hold only codes that differ. A conversion from one
 * store to the other takes two lookups, with the game's own code in between. The tables are built
 * once from the strings that Pairs splits, and a malformed list makes the initialization of the
 * whole class fail.
 */
using System.Collections.Frozen;

namespace Studio.Game;

/// <summary>Maps the game's languages to the codes of the app stores.</summary>
public static partial class LocaleUtils
{
    private static readonly FrozenDictionary<string, string> _toIOS = Pairs("hi-IN hi, zh-CN zh-Hans, es es-MX, fr fr-FR, de de-DE, ar ar-SA, zh-TW zh-Hant");

    /// <summary>
    /// Written out instead of inverted from _toIOS, because several store codes share one game
    /// code: es-MX and es-ES both become es.
    /// </summary>
    private static readonly FrozenDictionary<string, string> _fromIOS = Pairs(
        "zh-Hant zh-TW, zh-Hans zh-CN, ar-SA ar, fr-FR fr, es-MX es, es-ES es, pt-PT pt-BR, hi hi-IN, de-DE de, en-GB en-US, en-CA en-US, en-AU en-US");

    private static readonly FrozenDictionary<string, string> _toGooglePlay = Pairs(
        "be-BY be, bn bn-BD, cs cs-CZ, da da-DK, de de-DE, el el-GR, et-EE et, fi fi-FL, fr fr-FR, he iw-IL, hi hi-IN, hu hu-HU, hy hy-AM, "
        + "it it-IT, ja ja-JP, ka ka-GE, ko ko-KR, ky ky-KG, lo lo-LA, lt-LT lt, lv-LV lv, mr mr-IN, my my-MM, nl nl-NL, no no-NO, pl pl-PL, "
        + "ru ru-RU, si si-LK, sl-SI sl, sr-RS sr, sv sv-SE, sw-KE sw, tr tr-TR");

    /// <summary>
    /// Must stay below _toGooglePlay, since static fields are initialized in textual order. Two
    /// languages with the same store code would throw here as duplicate keys.
    /// </summary>
    private static readonly FrozenDictionary<string, string> _fromGooglePlay = _toGooglePlay.ToFrozenDictionary(pair => pair.Value, pair => pair.Key);

    public static List<string> GetIOSAppStoreSupportedLocales() =>
    [
        "ar-SA", "ca", "zh-Hans", "zh-Hant", "hr", "cs", "da", "nl-NL", "en-AU", "en-CA", "en-GB", "en-US", "fi", "fr-CA", "fr-FR", "de-DE", "el",
        "he", "hi", "hu", "id", "it", "ja", "ko", "ms", "no", "pl", "pt-BR", "pt-PT", "ro", "ru", "sk", "es-MX", "es-ES", "sv", "th", "tr", "uk", "vi",
    ];

    public static List<string> GetIOSAppStoreActiveMetadataLocales() => GetIOSAppStoreSupportedLocales();

    public static List<string> GetGooglePlayStoreActiveMetadataLocales() =>
    [
        "de-DE", "en-US", "es-ES", "fr-FR", "iw-IL", "hi-IN", "it-IT", "ja-JP", "ko-KR", "my-MM", "nl-NL", "pt-BR", "pt-PT", "ru-RU", "sv-SE", "tr-TR", "zh-HK",
    ];

    public static string MapOneSkyLocaleToIOSAppStoreLocale(string localeCode) => _toIOS.GetValueOrDefault(localeCode, localeCode);

    public static string MapOneSkyLocaleToJSXLocale(string localeCode) => MapOneSkyLocaleToIOSAppStoreLocale(localeCode);

    public static string MapIOSAppStoreLocaleToOneSkyLocale(string localeCode) => _fromIOS.GetValueOrDefault(localeCode, localeCode);

    public static string MapOneSkyLocaleToGooglePlayStoreLocale(string localeCode) => _toGooglePlay.GetValueOrDefault(localeCode, localeCode);

    public static string MapGooglePlayStoreLocaleToOneSkyLocale(string localeCode) => _fromGooglePlay.GetValueOrDefault(localeCode, localeCode);

    /// <summary>
    /// A code for any other platform is returned as it is.
    /// </summary>
    public static string MapStoreLocaleToOneSkyLocale(string localeCode, string platform) => platform switch
    {
        Environment.PlatformIOS => MapIOSAppStoreLocaleToOneSkyLocale(localeCode),
        Environment.PlatformAndroid => MapGooglePlayStoreLocaleToOneSkyLocale(localeCode),
        _ => localeCode,
    };

    public static string MapGooglePlayStoreLocaleToIOSAppStoreLocale(string localeCode) =>
        MapOneSkyLocaleToIOSAppStoreLocale(MapGooglePlayStoreLocaleToOneSkyLocale(localeCode));

    /// <summary>
    /// Regional variants can be lost on the way: en-GB becomes en-US, which has no Google Play
    /// entry and stays en-US.
    /// </summary>
    public static string MapIOSAppStoreLocaleToGooglePlayStoreLocale(string localeCode) =>
        MapOneSkyLocaleToGooglePlayStoreLocale(MapIOSAppStoreLocaleToOneSkyLocale(localeCode));

    /// <summary>
    /// Expects exactly ", " between pairs and one space within each, the key first. A repeated key
    /// throws.
    /// </summary>
    private static FrozenDictionary<string, string> Pairs(string list) =>
        list.Split(", ").Select(pair => pair.Split(' ')).ToFrozenDictionary(pair => pair[0], pair => pair[1]);
}
