using System.Globalization;

namespace Studio.Game;

/// <summary>Numbers and dates as the player's country writes them.</summary>
public static partial class LocaleUtils
{
    private const string ISO_639_1_FRENCH = "fr";
    private const string ArabicPercent = "\u066A";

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
