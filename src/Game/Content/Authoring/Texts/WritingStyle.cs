using System.Globalization;
using System.Text.RegularExpressions;

namespace Studio.Game;

/// <summary>How a language writes numbers and signs. What is wrong there is hard to see, and easy to find.</summary>
public static partial class WritingStyle
{
    private const string NarrowSpace = "\u202F";

    /// <summary>Sets the narrow spaces that don't break, as French wants them around signs and in numbers: hardly anybody can type them.</summary>
    public static string SetSpaces(string locale, string text) => locale != "fr" ? text : FrenchSpace().Replace(text, found =>
        found.Groups["markup"].Success ? found.Value
        : found.Groups["number"].Success ? Separator().Replace(found.Value, NarrowSpace)
        : found.Value.Trim() is "«" ? "«" + NarrowSpace
        : found.Index == 0 ? found.Value
        : NarrowSpace + found.Value.Trim());

    /// <summary>What is written wrongly in a text; null when nothing is.</summary>
    public static string? FindMistake(string locale, string text)
    {
        string plain = Markup().Replace(text, "x");

        // A system that knows no languages, as in many containers, can't tell how they write numbers.
        var culture = LocaleUtils.FindCulture(locale);
        foreach (string number in culture.Name.Length == 0 ? [] : Number().Matches(plain).Select(match => match.Value))
        {
            string expected = long.Parse(Separator().Replace(number, ""), CultureInfo.InvariantCulture).ToString("N0", culture);
            if (number != expected)
            {
                return $"{number} is written {expected}, as the game does";
            }
        }

        return plain.Contains("...", StringComparison.Ordinal) ? "Three dots are one sign: …"
            : plain.Contains('\'', StringComparison.Ordinal) && !locale.StartsWith("en", StringComparison.Ordinal) ? "The apostrophe is ’"
            : locale == "es" && (IsUneven('¡', '!') || IsUneven('¿', '?')) ? "A question or exclamation has a sign at both ends"
            : null;

        bool IsUneven(char opening, char closing) => plain.Count(sign => sign == opening) != plain.Count(sign => sign == closing) && plain.Any(char.IsLetter);
    }

    /// <summary>Placeholders, and tags with what is in them.</summary>
    [GeneratedRegex(@"\{[^{}]*\}|%\w+%|<[^>]*>")]
    private static partial Regex Markup();

    /// <summary>A whole number from a thousand on.</summary>
    [GeneratedRegex(@"(?<![\d.,])(?:\d{4,}|\d{1,3}(?:[.,\s]\d{3})+)(?![\d])")]
    private static partial Regex Number();

    [GeneratedRegex(@"[.,\s]")]
    private static partial Regex Separator();

    /// <summary>Where French has a narrow space, with those that stand there; what is no text is found first, and stays.</summary>
    [GeneratedRegex(@"(?<markup>\{[^{}]*\}|%\w+%|<[^>]*>|https?://\S+)|(?<number>(?<![\d.,])\d{1,3}(?:\s\d{3})+(?!\d))|«\s*|\s*(?:[!?]+|[;»]|%(?!\w)|:(?=\s|$))")]
    private static partial Regex FrenchSpace();
}
