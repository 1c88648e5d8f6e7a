using System.Globalization;
using System.Reflection;
using Studio.Engine;

namespace Studio.Game;

/// <summary>Formats numbers and other values, and adds markup to texts.</summary>
public static partial class StringUtils
{
    /// <summary>Formats a number for the player's culture, for example "1,200".</summary>
    public static string FormatNumber(long number) => number.ToString("N0", LocaleUtils.Culture);

    /// <summary>Shortens a large number, for example "1.23M".</summary>
    public static string FormatMillions(long number) => (Math.Floor(number / 10_000m) / 100).ToString("N2", LocaleUtils.Culture) + "M";

    /// <summary>Prevents line breaks inside a name.</summary>
    public static string KeepTogether(string name) => name.Replace(' ', '\u00A0').Replace("-", "-\u2060", StringComparison.Ordinal);

    /// <summary>Formats US cents as dollars for the player's culture: "$12.34", or "12,34 $".</summary>
    public static string FormatDollars(int pennies)
    {
        var format = (NumberFormatInfo)LocaleUtils.Culture.NumberFormat.Clone();
        (format.CurrencySymbol, format.CurrencyGroupSizes) = ("$", [0]);

        // Keeps the currency sign on the same line as the number.
        return (pennies / 100m).ToString("C2", format).Replace(' ', '\u00A0');
    }

    /// <summary>Returns an ordinal such as "1st". In languages other than English, returns the number alone.</summary>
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

    /// <summary>Returns the number of characters to insert, delete or replace to turn one text into the other.</summary>
    public static int LevenshteinDistance(string s, string t) => EditDistance.Count(s, t);

    /// <summary>Returns the public fields of an object with their values.</summary>
    public static string ObjectToString(object obj, string separator) => string.Concat(
        obj.GetType().GetFields(BindingFlags.Public | BindingFlags.Instance).Select(field => $"{field.Name}={field.GetValue(obj)}{separator}"));

    /// <summary>Returns the same text in every culture.</summary>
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
