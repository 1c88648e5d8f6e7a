using System.Globalization;
using System.Text;

namespace Studio.Engine;

/// <summary>Splits pieces that are too long, but never within a letter.</summary>
internal static class PieceCutter
{
    private const string ThaiBeforeVowels = "เแโใไ";
    private const string ThaiAfterVowels = "ะาำๅๆฯ";

    public static bool IsThai(string text, TextPiece piece) => Scripts.Of(Rune.GetRuneAt(text, piece.Start)) == ScriptGroup.Thai;

    /// <summary>Returns the length of a piece's first letter, including its marks.</summary>
    public static int FirstLength(string text, TextPiece piece) => StringInfo.GetNextTextElementLength(text.AsSpan(piece.Start, piece.Length));

    /// <summary>Returns how many characters from the piece's start fit a width, up to a good place to break.</summary>
    public static int LengthWithin(string text, TextPiece piece, float width)
    {
        if (piece.Run.Glyphs.Length == 0)
        {
            return piece.Width <= width ? piece.Length : 0;
        }

        var glyphs = piece.Run.Glyphs;
        int step = piece.IsRightToLeft ? -1 : 1;
        int at = piece.IsRightToLeft ? glyphs.Length - 1 : 0;
        float used = 0;
        int fits = 0;
        int syllable = 0;
        while (at >= 0 && at < glyphs.Length)
        {
            int letter = glyphs[at].Char;
            used += piece.Spacing;
            for (; at >= 0 && at < glyphs.Length && glyphs[at].Char == letter; at += step)
            {
                used += glyphs[at].Advance * piece.Span.Scale;
            }

            if (used > width)
            {
                break;
            }

            fits = at >= 0 && at < glyphs.Length ? glyphs[at].Char : piece.Length;
            if (fits < piece.Length && ThaiBeforeVowels.Contains(text[piece.Start + fits]))
            {
                syllable = fits;
            }
        }

        return syllable > fits / 3 ? syllable : BeforeVowel(text, piece.Start, fits, piece.Length);
    }

    /// <summary>Returns a part of a piece. It is shaped again, since letters can change their form at an end.</summary>
    public static TextPiece Part(string text, TextPiece piece, int from, int length)
    {
        if (length == piece.Length || piece.Picture is not null)
        {
            return piece;
        }

        var run = piece.Face.Shape(text.AsSpan(piece.Start + from, length), piece.IsRightToLeft);
        return piece with
        {
            Start = piece.Start + from,
            Length = length,
            Run = run,
            Width = run.Width * piece.Span.Scale + piece.Spacing * run.Clusters,
        };
    }

    /// <summary>Moves the break back if a Thai vowel would otherwise start the next line.</summary>
    private static int BeforeVowel(string text, int start, int length, int whole)
    {
        while (length > 1 && length < whole && (ThaiAfterVowels.Contains(text[start + length]) || ThaiBeforeVowels.Contains(text[start + length - 1])))
        {
            length--;
        }

        return length;
    }
}
