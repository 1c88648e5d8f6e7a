using System.Globalization;
using System.Text.RegularExpressions;

namespace Studio.Game;

/// <summary>Checks the typography of numbers and punctuation in each language, where mistakes are hard to see.</summary>
public static partial class WritingStyle
{
    private const string NarrowSpace = "\u202F";

    /// <summary>Inserts the narrow no-break spaces that French requires in numbers and around punctuation, because they are hard to type.</summary>
    public static string SetSpaces(string locale, string text) => locale != "fr" ? text : FrenchSpace().Replace(text, found =>
        found.Groups["markup"].Success ? found.Value
        : found.Groups["number"].Success ? Separator().Replace(found.Value, NarrowSpace)
        : found.Value.Trim() is "«" ? "«" + NarrowSpace
        : found.Index == 0 ? found.Value
        : NarrowSpace + found.Value.Trim());

    /// <summary>Returns a description of the first mistake in a text, or null if there is none.</summary>
    public static string? FindMistake(string locale, string text)
    {
        string plain = Markup().Replace(text, "x");

        // Some systems, such as many containers, have no culture data. Skip the check there.
        var culture = LocaleUtils.FindCulture(locale);
        foreach (string number in culture.Name.Length == 0 ? [] : Number().Matches(plain).Select(match => match.Value))
        {
            string expected = long.Parse(Separator().Replace(number, ""), CultureInfo.InvariantCulture).ToString("N0", culture);
            if (number != expected)
            {
                return $"Write {number} as {expected}, as the game does";
            }
        }

        return plain.Contains("...", StringComparison.Ordinal) ? "Use the character … instead of three dots"
            : plain.Contains('\'', StringComparison.Ordinal) && !locale.StartsWith("en", StringComparison.Ordinal) ? "Use ’ as the apostrophe"
            : locale == "es" && (IsUneven('¡', '!') || IsUneven('¿', '?')) ? "Questions and exclamations need a mark at both ends"
            : null;

        bool IsUneven(char opening, char closing) => plain.Count(sign => sign == opening) != plain.Count(sign => sign == closing) && plain.Any(char.IsLetter);
    }

    /// <summary>Matches placeholders and tags.</summary>
    [GeneratedRegex(@"\{[^{}]*\}|%\w+%|<[^>]*>")]
    private static partial Regex Markup();

    /// <summary>Matches whole numbers from 1000.</summary>
    [GeneratedRegex(@"(?<![\d.,])(?:\d{4,}|\d{1,3}(?:[.,\s]\d{3})+)(?![\d])")]
    private static partial Regex Number();

    [GeneratedRegex(@"[.,\s]")]
    private static partial Regex Separator();

    /// <summary>
    /// Matches the places where French requires a narrow space, including existing spaces. Markup and URLs are matched first, so that they stay
    /// unchanged.
    /// </summary>
    [GeneratedRegex(@"(?<markup>\{[^{}]*\}|%\w+%|<[^>]*>|https?://\S+)|(?<number>(?<![\d.,])\d{1,3}(?:\s\d{3})+(?!\d))|«\s*|\s*(?:[!?]+|[;»]|%(?!\w)|:(?=\s|$))")]
    private static partial Regex FrenchSpace();
}
