using System.Globalization;
using System.Reflection;
using Studio.Engine;

namespace Studio.Game;

/// <summary>Numbers and other values as texts, and marks around texts.</summary>
public static partial class StringUtils
{
    /// <summary>A number as the player's country writes it, for example "1,200".</summary>
    public static string FormatNumber(long number) => number.ToString("N0", LocaleUtils.Culture);

    /// <summary>A large number in few letters, for example "1.23M".</summary>
    public static string FormatMillions(long number) => (Math.Floor(number / 10_000m) / 100).ToString("N2", LocaleUtils.Culture) + "M";

    /// <summary>A name that no line breaks apart.</summary>
    public static string KeepTogether(string name) => name.Replace(' ', '\u00A0').Replace("-", "-\u2060", StringComparison.Ordinal);

    /// <summary>US cents as dollars, as the player's country writes them: "$12.34", or "12,34 $".</summary>
    public static string FormatDollars(int pennies)
    {
        var format = (NumberFormatInfo)LocaleUtils.Culture.NumberFormat.Clone();
        (format.CurrencySymbol, format.CurrencyGroupSizes) = ("$", [0]);

        // The sign stays in the line of its number.
        return (pennies / 100m).ToString("C2", format).Replace(' ', '\u00A0');
    }

    /// <summary>A place such as "1st". Only English has such endings; other languages get the number alone.</summary>
    public static string GetOrdinal(int num)
    {
        string number = FormatNumber(num);
        if (ServiceLocator.Preferences.Locale != "en-US")
        {
            return number;
        }

        int lastTwo = Math.Abs(num % 100);
        return number + (lastTwo / 10 == 1 ? "th" : (lastTwo % 10) switch { 1 => "st", 2 => "nd", 3 => "rd", _ => "th" });
    }

    /// <summary>How many letters must be put in, left out or changed to make one text the other.</summary>
    public static int LevenshteinDistance(string s, string t) => EditDistance.Count(s, t);

    /// <summary>The public fields of an object with their values.</summary>
    public static string ObjectToString(object obj, string separator) => string.Concat(
        obj.GetType().GetFields(BindingFlags.Public | BindingFlags.Instance).Select(field => $"{field.Name}={field.GetValue(obj)}{separator}"));

    /// <summary>The same text in every country.</summary>
    public static string GetAnalyticsValueString(object? value, string nullValue) => value switch
    {
        null => nullValue,
        IFormattable formattable => formattable.ToString(null, CultureInfo.InvariantCulture),
        _ => value.ToString() ?? "",
    };

    public static string WrapWithRichTextBoldTag(string body) => $"<b>{body}</b>";

    public static string WrapWithRichTextItalicsTag(string body) => $"<i>{body}</i>";

    public static string WrapWithRichTextColorTag(string body, string color) => $"<color={color}>{body}</color>";

    public static string WrapWithRichTextSizeTag(string body, int size) => $"<size={Plain(size)}>{body}</size>";
}
