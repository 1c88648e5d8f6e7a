using System.Collections.Concurrent;
using System.Globalization;

namespace Studio.Game;

/// <summary>Chooses the formats of numbers and dates for the player's language.</summary>
public static partial class LocaleUtils
{
    private const string ISO_639_1_FRENCH = "fr";
    private const string ArabicPercent = "\u066A";
    private const string NarrowGap = "\u202F";
    private const string Gap = "\u00A0";

    private static readonly ConcurrentDictionary<CultureInfo, CultureInfo> _widened = [];

    /// <summary>The culture for numbers and dates that players see. Outside a game, it is the device's culture.</summary>
    public static CultureInfo Culture =>
        GameApp.CurrentOrNull is null ? CultureInfo.CurrentCulture : GetCulture(ServiceLocator.Preferences.Locale, CultureInfo.CurrentCulture);

    /// <summary>
    /// Returns the device's own culture if it has the same language (Austrian for German, for example), otherwise the culture of the language.
    /// </summary>
    public static CultureInfo GetCulture(string localeCode, CultureInfo device)
    {
        var own = FindCulture(localeCode);
        var culture = own.TwoLetterISOLanguageName == device.TwoLetterISOLanguageName ? device : GetFixedCulture(own);
        return culture.NumberFormat.NumberGroupSeparator == NarrowGap ? _widened.GetOrAdd(culture, Widen) : culture;
    }

    /// <summary>Returns a language's culture, or the invariant culture if the system doesn't know the language, as in many containers.</summary>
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

    /// <summary>Replaces the narrow space between the digit groups of French numbers, which is invisible in the bold font of titles.</summary>
    private static CultureInfo Widen(CultureInfo culture)
    {
        var wide = (CultureInfo)culture.Clone();
        wide.NumberFormat.NumberGroupSeparator = Gap;
        return wide;
    }

    /// <summary>Replaces the Arabic percent sign that some systems use for French. The game's fonts don't have it.</summary>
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

    /// <summary>Returns the same culture if there is nothing to fix.</summary>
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
