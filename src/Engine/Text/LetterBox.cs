using SkiaSharp;

namespace Studio.Engine;

/// <summary>
/// Where a letter with its marks stands on its line: its characters, its left and right in parts of the text's size, and
/// its glyphs in the piece's run.
/// </summary>
internal readonly record struct LetterBox(TextPiece Piece, int Start, int End, float Left, float Right, int FirstGlyph, int GlyphCount)
{
    /// <summary>Where the letter begins for a reader.</summary>
    public float Near => Piece.IsRightToLeft ? Right : Left;

    public float Far => Piece.IsRightToLeft ? Left : Right;

    /// <summary>The colour that tags give the letter.</summary>
    public SKColor? ColorIn(Markup markup) => Piece.Length == 0 ? Piece.Span.Color : markup.SpanAt(Start).Color;

    /// <summary>The letters of a line from left to right.</summary>
    public static IEnumerable<LetterBox> Of(TextLine line)
    {
        foreach (var (piece, left) in line.Pieces)
        {
            var glyphs = piece.Run.Glyphs;
            if (glyphs.Length == 0)
            {
                yield return new LetterBox(piece, piece.Start, piece.End, left, left + piece.Width, 0, 0);
            }

            float x = left;
            int before = piece.Length;
            for (int from = 0, to; from < glyphs.Length; from = to)
            {
                float start = x;
                x += piece.Spacing;
                for (to = from; to < glyphs.Length && glyphs[to].Char == glyphs[from].Char; to++)
                {
                    x += glyphs[to].Advance * piece.Span.Scale;
                }

                int end = piece.IsRightToLeft ? before : to < glyphs.Length ? glyphs[to].Char : piece.Length;
                before = glyphs[from].Char;
                yield return new LetterBox(piece, piece.Start + Math.Min(glyphs[from].Char, piece.Length), piece.Start + Math.Min(end, piece.Length), start, x, from, to - from);
            }
        }
    }
}
