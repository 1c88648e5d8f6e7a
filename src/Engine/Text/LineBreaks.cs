using System.Globalization;
using System.Text;

namespace Studio.Engine;

/// <summary>Decides between which letters a line can break.</summary>
internal static class LineBreaks
{
    /// <summary>Small letters and marks that can't start a line in Japanese.</summary>
    private const string NeverFirst = "ぁぃぅぇぉっゃゅょゎゕゖァィゥェォッャュョヮヵヶー々ゝゞヽヾ〜～";

    public static bool IsSpace(Rune letter) =>
        letter.Value is ' ' or 0x3000 or 0x200B || (letter.Value is >= 0x2000 and < 0x200B and not 0x2007);

    /// <summary>Korean breaks at spaces like European scripts; Chinese and Japanese break between letters.</summary>
    public static bool CanBreak(Rune before, Rune after)
    {
        if (IsSpace(before))
        {
            return true;
        }

        if (before.Value is '-' or 0x2010 or 0x2013 or 0x2014)
        {
            return Rune.IsLetter(after);
        }

        bool isPicture = before.Value == Markup.PictureMark && after.Value == Markup.PictureMark;
        return isPicture || ((Scripts.Of(before) == ScriptGroup.Han || Scripts.Of(after) == ScriptGroup.Han) && !Opens(before) && !Closes(after));
    }

    private static bool Opens(Rune letter) =>
        Rune.GetUnicodeCategory(letter) is UnicodeCategory.OpenPunctuation or UnicodeCategory.InitialQuotePunctuation or UnicodeCategory.CurrencySymbol;

    private static bool Closes(Rune letter) =>
        Rune.GetUnicodeCategory(letter) is UnicodeCategory.ClosePunctuation or UnicodeCategory.FinalQuotePunctuation or UnicodeCategory.OtherPunctuation
        || NeverFirst.Contains((char)Math.Min(letter.Value, 0xFFFF));
}
