using SkiaSharp;

namespace Studio.Engine;

/// <summary>
/// The position of a letter and its marks on a line: its characters, its left and right edges relative to the font size, and its glyphs in the
/// piece's run.
/// </summary>
internal readonly record struct LetterBox(TextPiece Piece, int Start, int End, float Left, float Right, int FirstGlyph, int GlyphCount)
{
    /// <summary>The edge where the letter starts in reading direction.</summary>
    public float Near => Piece.IsRightToLeft ? Right : Left;

    public float Far => Piece.IsRightToLeft ? Left : Right;

    /// <summary>The letter's colour if tags set one.</summary>
    public SKColor? ColorIn(Markup markup) => Piece.Length == 0 ? Piece.Span.Color : markup.SpanAt(Start).Color;

    /// <summary>Returns the letters of a line from left to right.</summary>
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
