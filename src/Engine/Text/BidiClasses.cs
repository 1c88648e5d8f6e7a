/*
 * Sorts characters into the classes that the direction rules work on, using fixed code points and
 * digits first, then three short lists of number signs, then the general category combined with
 * script ranges. The first match wins, so the narrow cases must stay ahead of the broad ones.
 * Unless a paragraph is given as right to left, Bidi first runs the cheap range scan and skips
 * classification when it finds nothing. No state is kept between calls.
 */
using System.Globalization;
using System.Text;

namespace Studio.Engine;

/// <summary>Determines the <see cref="BidiClass"/> of characters.</summary>
internal static class BidiClasses
{
    private const string NumberSigns = "+-⁺⁻₊₋−﬩﹢﹣＋－";
    private const string NumberSeparators = ",./:\u00A0،\u202F⁄﹐﹒﹕，．／：";
    private const string NumberEnds = "#%°±؉؊٪‰‱′″‴℮∓﹟﹪＃％";

    public static bool IsStrong(BidiClass value) => value is BidiClass.L or BidiClass.R or BidiClass.AL;

    public static bool OpensIsolate(BidiClass value) => value is BidiClass.LRI or BidiClass.RLI or BidiClass.FSI;

    /// <summary>Returns whether a text may contain right-to-left characters.</summary>
    public static bool MayRunLeft(ReadOnlySpan<char> text) => text.ContainsAnyInRange('\u0590', '\u08FF')
        || text.Contains('\u200F') || text.ContainsAnyInRange('\u202A', '\u202E') || text.ContainsAnyInRange('\u2066', '\u2069')
        || text.ContainsAnyInRange('\uD802', '\uD83B') || text.ContainsAnyInRange('\uFB1D', '\uFEFC');

    /// <summary>
    /// A character that no step claims ends as L, which includes unassigned and private-use ones
    /// outside the right-to-left ranges.
    /// </summary>
    public static BidiClass Of(Rune letter)
    {
        int code = letter.Value;
        // These characters need fixed answers because their category would mislead: a line feed is
        // Control and U+200F is Format, so both would end as BN, and the digit '5' would end as L.
        switch (code)
        {
            case '\n' or '\r' or 0x1C or 0x1D or 0x1E or 0x85 or 0x2029: return BidiClass.B;
            case '\t' or 0x0B or 0x1F: return BidiClass.S;
            case 0x0C or 0x2028: return BidiClass.WS;
            case 0x200E: return BidiClass.L;
            case 0x200F: return BidiClass.R;
            case 0x61C: return BidiClass.AL;
            case 0x202A: return BidiClass.LRE;
            case 0x202B: return BidiClass.RLE;
            case 0x202C: return BidiClass.PDF;
            case 0x202D: return BidiClass.LRO;
            case 0x202E: return BidiClass.RLO;
            case 0x2066: return BidiClass.LRI;
            case 0x2067: return BidiClass.RLI;
            case 0x2068: return BidiClass.FSI;
            case 0x2069: return BidiClass.PDI;
            // 0x66A is left out of the range because it is a percent sign, which NumberEnds turns
            // into ET.
            case >= 0x660 and < 0x66A or 0x66B or 0x66C or 0x6DD or >= 0x600 and < 0x606 or 0x890 or 0x891 or 0x8E2: return BidiClass.AN;
            // The digits from 0x6F0 lie in the Arabic block but behave like European ones. Without
            // this case they would end as AL.
            case >= '0' and <= '9' or 0xB2 or 0xB3 or 0xB9 or >= 0x6F0 and < 0x6FA or 0x2070 or >= 0x2074 and < 0x207A or >= 0x2080 and < 0x208A or >= 0x2488 and < 0x249C or >= 0xFF10 and < 0xFF1A or >= 0x1D7CE and < 0x1D800 or >= 0x1F100 and < 0x1F10B: return BidiClass.EN;
        }

        var category = Rune.GetUnicodeCategory(letter);
        // The lists hold single UTF-16 units. A larger code would lose its upper bits in the cast
        // and could match an unrelated sign.
        if (code < 0x10000)
        {
            char sign = (char)code;
            if (NumberSigns.Contains(sign))
            {
                return BidiClass.ES;
            }

            // Must come before the category switch, or the no-break spaces U+00A0 and U+202F would
            // become WS and no longer hold a number together.
            if (NumberSeparators.Contains(sign))
            {
                return BidiClass.CS;
            }

            // Currency signs such as '$' belong to the number beside them. 0x60B is exempt and
            // becomes AL through IsArabicSign.
            if (NumberEnds.Contains(sign) || (category == UnicodeCategory.CurrencySymbol && code != 0x60B))
            {
                return BidiClass.ET;
            }
        }

        // Punctuation and symbols are neutral unless their script gives them a direction. The
        // guard sends 0x590 to 0x5FF and 0x7C0 to 0x89F on to the last arm, so the Hebrew hyphen
        // 0x5BE becomes R while '!' becomes ON.
        return category switch
        {
            UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark => BidiClass.NSM,
            UnicodeCategory.Control or UnicodeCategory.Format => BidiClass.BN,
            UnicodeCategory.SpaceSeparator => BidiClass.WS,
            UnicodeCategory.OtherNumber => BidiClass.ON,
            >= UnicodeCategory.ConnectorPunctuation and <= UnicodeCategory.OtherSymbol when !IsOfLeftScript(code) && code is not (>= 0x590 and < 0x600 or >= 0x7C0 and < 0x8A0) => IsArabicSign(code) ? BidiClass.AL : BidiClass.ON,
            _ => IsArabic(code) ? BidiClass.AL : IsHebrew(code) ? BidiClass.R : BidiClass.L,
        };
    }

    /// <summary>
    /// Armenian punctuation, enclosed letters, and the signs of the scripts of India and its neighbours run in the direction of their letters.
    /// </summary>
    private static bool IsOfLeftScript(int code) => code is >= 0x55A and < 0x560 or 0x589 or >= 0x249C and < 0x24EA or >= 0x1F110 and < 0x1F12F or >= 0x1F130 and < 0x1F16A or >= 0x1F170 and < 0x1F1AD or >= 0x1F1E6 and < 0x1F249 or >= 0x900 and < 0x1D00 or >= 0x2800 and < 0x2900 or >= 0x3190 and < 0x31C0 or >= 0x3200 and < 0x3400 or >= 0xA4FE and < 0xA500;

    /// <summary>
    /// Has to be asked before IsHebrew, whose wider ranges contain several of these: 0x627 lies in
    /// both and must give AL.
    /// </summary>
    private static bool IsArabic(int code) => code is >= 0x600 and < 0x7C0 or >= 0x860 and < 0x900 or >= 0xFB50 and < 0xFE00 or >= 0xFE70 and < 0xFEFF or >= 0x10D00 and < 0x10D40 or >= 0x10EC0 and < 0x10F00 or >= 0x10F30 and < 0x10F70 or >= 0x1EC70 and < 0x1ED50 or >= 0x1EE00 and < 0x1EF00;

    private static bool IsArabicSign(int code) => code is 0x608 or 0x60B or 0x60D or >= 0x61B and < 0x620 or 0x66D or 0x6D4 or >= 0x700 and < 0x710 or >= 0x6FD and < 0x6FF;

    private static bool IsHebrew(int code) => code is >= 0x590 and < 0x900 or >= 0xFB1D and < 0xFB50 or >= 0x10800 and < 0x11000 or >= 0x1E800 and < 0x1F000;
}
