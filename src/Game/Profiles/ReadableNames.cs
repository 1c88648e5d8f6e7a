using System.Globalization;
using System.Text;

namespace Studio.Game;

/// <summary>Cleans names that other players have chosen, so that they fit on one line and are readable.</summary>
internal static class ReadableNames
{
    private const int MarksPerLetter = 2;

    /// <summary>
    /// Removes line breaks, markup characters, invisible characters, characters that are drawn as a whole phrase, and stacked accents.
    /// </summary>
    public static string Clean(string name)
    {
        var clean = new StringBuilder(name.Length);
        int marks = 0;
        foreach (var sign in name.EnumerateRunes())
        {
            var kind = Rune.GetUnicodeCategory(sign);
            marks = kind is UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark ? marks + 1 : 0;
            if (marks <= MarksPerLetter && CanBeRead(sign, kind))
            {
                clean.Append(sign);
            }
        }

        return clean.ToString().Trim();
    }

    private static bool CanBeRead(Rune sign, UnicodeCategory kind) => sign.Value is not ('<' or '\\' or 0x34F or 0x2800 or 0x115F or 0x1160 or 0x3164 or 0xFFA0 or (>= 0xFDF0 and <= 0xFDFF))
        && kind is not (UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator
            or UnicodeCategory.PrivateUse or UnicodeCategory.Surrogate or UnicodeCategory.OtherNotAssigned);
}
