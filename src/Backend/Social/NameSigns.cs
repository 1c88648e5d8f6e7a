using System.Globalization;
using System.Text;

namespace Studio.Backend;

/// <summary>
/// Removes characters that names of players and teams can't contain: those that games can't display, or that would affect the text around the name.
/// </summary>
internal static class NameSigns
{
    /// <summary>The maximum number of combining marks on a letter. With more, they would cover the lines above and below.</summary>
    private const int MaxMarks = 2;

    /// <summary>Longer than any valid name, including marks and characters that are removed. The rest is ignored.</summary>
    private const int MostRead = 500;

    /// <summary>The letters of the supported languages, and emoji.</summary>
    private static readonly (int First, int Last)[] _known =
    [
        (0x20, 0x24F), (0x300, 0x36F), (0x400, 0x52F), (0x600, 0x6FF), (0x900, 0x97F), (0xE00, 0xE7F), (0x1E00, 0x1EFF), (0x2010, 0x2027), (0x2600, 0x27BF), (0x3001, 0x30FF),
        (0x4E00, 0x9FFF), (0xAC00, 0xD7A3), (0x1F000, 0x1FAFF),
    ];

    /// <summary>Returns the name without unsupported characters.</summary>
    public static string Clean(string name)
    {
        var clean = new StringBuilder();
        int marks = 0;
        foreach (var sign in (name.Length > MostRead ? name[..MostRead] : name).Normalize(NormalizationForm.FormKC).EnumerateRunes().Where(IsKnown))
        {
            marks = Rune.GetUnicodeCategory(sign) is UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark ? marks + 1 : 0;
            if (marks <= MaxMarks)
            {
                clean.Append(sign);
            }
        }

        return clean.ToString().Trim();
    }

    /// <summary>Returns false for characters of text markup, and for the one that separates the tag.</summary>
    private static bool IsKnown(Rune sign) =>
        sign.Value is not ('<' or '>' or '#' or '\\' or 0x34F) && Array.Exists(_known, range => range.First <= sign.Value && sign.Value <= range.Last)
        && Rune.GetUnicodeCategory(sign) is not (UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.OtherNotAssigned);
}
