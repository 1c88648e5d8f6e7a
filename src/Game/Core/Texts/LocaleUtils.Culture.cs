using System.Collections.Concurrent;
using System.Globalization;

namespace Studio.Game;

/// <summary>Numbers and dates as the player's language writes them.</summary>
public static partial class LocaleUtils
{
    private const string ISO_639_1_FRENCH = "fr";
    private const string ArabicPercent = "\u066A";
    private const string NarrowGap = "\u202F";
    private const string Gap = "\u00A0";

    private static readonly ConcurrentDictionary<CultureInfo, CultureInfo> _widened = [];

    /// <summary>How what players read writes numbers and dates; outside of a game, as the device does.</summary>
    public static CultureInfo Culture =>
        GameApp.CurrentOrNull is null ? CultureInfo.CurrentCulture : GetCulture(ServiceLocator.Preferences.Locale, CultureInfo.CurrentCulture);

    /// <summary>The device's own culture where it speaks the language, as in Austria for German; else that of the language.</summary>
    public static CultureInfo GetCulture(string localeCode, CultureInfo device)
    {
        var own = FindCulture(localeCode);
        var culture = own.TwoLetterISOLanguageName == device.TwoLetterISOLanguageName ? device : GetFixedCulture(own);
        return culture.NumberFormat.NumberGroupSeparator == NarrowGap ? _widened.GetOrAdd(culture, Widen) : culture;
    }

    /// <summary>A language's way to write numbers and dates; the plain one where the system knows none, as in many containers.</summary>
    public static CultureInfo FindCulture(string localeCode)
    {
        try
        {
            return CultureInfo.GetCultureInfo(localeCode, predefinedOnly: true);
        }
        catch (CultureNotFoundException)
        {
            return CultureInfo.InvariantCulture;
        }
    }

    /// <summary>Between the thick digits of titles nobody sees the gap that French numbers have.</summary>
    private static CultureInfo Widen(CultureInfo culture)
    {
        var wide = (CultureInfo)culture.Clone();
        wide.NumberFormat.NumberGroupSeparator = Gap;
        return wide;
    }

    /// <summary>Some systems write French percentages with the Arabic sign, which the game's fonts lack.</summary>
    public static void FixCultureInfoBugs()
    {
        var culture = CultureInfo.CurrentCulture;
        var fixedCulture = GetFixedCulture(culture);
        if (!ReferenceEquals(culture, fixedCulture))
        {
            CultureInfo.CurrentCulture = CultureInfo.CurrentUICulture = fixedCulture;
            CultureInfo.DefaultThreadCurrentCulture = CultureInfo.DefaultThreadCurrentUICulture = fixedCulture;
        }
    }

    /// <summary>The same culture unless it needs a repair.</summary>
    public static CultureInfo GetFixedCulture(CultureInfo cultureInfo)
    {
        if (cultureInfo.TwoLetterISOLanguageName != ISO_639_1_FRENCH || cultureInfo.NumberFormat.PercentSymbol != ArabicPercent)
        {
            return cultureInfo;
        }

        var repaired = (CultureInfo)cultureInfo.Clone();
        repaired.NumberFormat.PercentSymbol = "%";
        return repaired;
    }
}
