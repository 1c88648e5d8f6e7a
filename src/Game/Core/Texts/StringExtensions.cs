using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Text.RegularExpressions;

namespace Studio.Game;

public static partial class StringExtensions
{
    [return: NotNullIfNotNull(nameof(input))]
    public static string? FirstCharToUpper(this string? input) =>
        string.IsNullOrEmpty(input) ? input : char.ToUpper(input[0], CultureInfo.CurrentCulture) + input[1..];

    /// <summary>Returns true if the text has the form of an e-mail address.</summary>
    public static bool IsValidEmail([NotNullWhen(true)] this string? email) => !string.IsNullOrEmpty(email) && EmailAddress().IsMatch(email);

    public static string Base64Encode(this byte[] bytes) => Convert.ToBase64String(bytes);

    public static byte[] Base64Decode(this string base64EncodedData) => Convert.FromBase64String(base64EncodedData);

    /// <summary>Replaces curly quotation marks, as inserted by editors, with straight ones.</summary>
    public static string ReplaceSmartQuotes(this string s) => s
        .Replace('\u2018', '\'').Replace('\u2019', '\'')
        .Replace('\u201C', '"').Replace('\u201D', '"');

    /// <summary>Returns the characters as readers see them, each with its accents.</summary>
    public static IEnumerable<string> GraphemeClusters(this string s)
    {
        var letters = StringInfo.GetTextElementEnumerator(s);
        while (letters.MoveNext())
        {
            yield return letters.GetTextElement();
        }
    }

    public static string Reverse(this string s) => string.Concat(s.GraphemeClusters().Reverse());

    [GeneratedRegex(
        """^(?!\.)("([^"\r\\]|\\["\r\\])*"|([-a-z0-9!#$%&'*+/=?^_`{|}~]|(?<!\.)\.)*)(?<!\.)@[a-z0-9][\w\.-]*[a-z0-9]\.[a-z][a-z\.]*[a-z]\z""",
        RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex EmailAddress();
}
