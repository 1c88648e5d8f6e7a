using System.Globalization;
using System.Text;

namespace Studio.Engine;

/// <summary>Distinguishes scripts, as far as fonts and line breaks need it.</summary>
internal static class Scripts
{
    public static ScriptGroup Of(Rune letter) => letter.Value switch
    {
        < 0x41 => ScriptGroup.Common,
        < 0x250 => Rune.IsLetter(letter) ? ScriptGroup.Latin : ScriptGroup.Common,
        >= 0x370 and < 0x400 or >= 0x1F00 and < 0x2000 => ScriptGroup.Greek,
        >= 0x400 and < 0x530 => ScriptGroup.Cyrillic,
        >= 0x590 and < 0x600 or >= 0xFB1D and < 0xFB50 => ScriptGroup.Hebrew,
        >= 0x600 and < 0x780 or >= 0x8A0 and < 0x900 or >= 0xFB50 and < 0xFE00 or >= 0xFE70 and < 0xFEFF => ScriptGroup.Arabic,
        >= 0x900 and < 0x980 => ScriptGroup.Devanagari,
        >= 0xE00 and < 0xE80 => ScriptGroup.Thai,
        >= 0x1100 and < 0x1200 or >= 0x3130 and < 0x3190 or >= 0xAC00 and < 0xD7B0 => ScriptGroup.Korean,
        >= 0x1E00 and < 0x1F00 => ScriptGroup.Latin,
        >= 0x2E80 and < 0xA000 or >= 0xF900 and < 0xFB00 or >= 0xFF00 and < 0xFFF0 or >= 0x20000 and < 0x40000 => ScriptGroup.Han,
        _ => Rune.IsLetter(letter) ? ScriptGroup.Other : ScriptGroup.Common,
    };

    /// <summary>Returns whether a character only controls others (joiners, direction marks, variation selectors) and needs no glyph.</summary>
    public static bool IsInvisible(Rune letter) =>
        letter.Value > 0xAC && (letter.Value is >= 0xFE00 and < 0xFE10 || Rune.GetUnicodeCategory(letter) == UnicodeCategory.Format);

    /// <summary>Returns whether letters connect to their neighbours, so that letter spacing must not separate them.</summary>
    public static bool Joins(ScriptGroup group) => group is ScriptGroup.Arabic or ScriptGroup.Devanagari;
}
