/*
 * Shortens a line from its reading end until the dots fit, then appends them as a piece of their
 * own. Whole pieces are dropped first, and the last one dropped may return in part. If nothing
 * fits, the dots stand alone.
 */
using System.Runtime.InteropServices;
using System.Text;

namespace Studio.Engine;

/// <summary>Adds an ellipsis to lines that are cut off.</summary>
internal static class Ellipsis
{
    private const string Dots = "…";

    /// <summary>Returns the part of a line that leaves space for the ellipsis, followed by the ellipsis.</summary>
    public static TextLine End(TextLine line, string text, float width, FaceChain faces)
    {
        // Pieces may be in visual order, but the cut has to happen at the end of the reading
        // order.
        var pieces = line.Pieces.Select(placed => placed.Piece).OrderBy(piece => piece.Start).ToList();
        var span = pieces.Count == 0 ? TextSpan.Plain : pieces[^1].Span;
        var face = faces.For([new Rune(Dots[0])]) ?? faces.First;
        var run = face.Shape(Dots, line.IsRightToLeft);
        float dots = run.Width * span.Scale;
        float used = pieces.Sum(piece => piece.Width);
        // Trailing spaces go even if they would fit, so the dots follow a visible piece.
        while (pieces.Count > 0 && (pieces[^1].IsSpace || used + dots > width))
        {
            var last = pieces[^1];
            pieces.RemoveAt(pieces.Count - 1);
            used -= last.Width;
            // With a width of 100, dots of 10 and pieces of 60 and 50, the second piece is removed
            // and may return with up to 30.
            int length = last.IsSpace ? 0 : PieceCutter.LengthWithin(text, last, width - dots - used);
            if (length > 0 && length < last.Length)
            {
                pieces.Add(PieceCutter.Part(text, last, 0, length));
                break;
            }
        }

        int end = pieces.Count == 0 ? line.Start : pieces[^1].End;
        // Covers no characters, and drops the sprite so that dots after a picture remain text.
        pieces.Add(new TextPiece
        {
            Start = end,
            Length = 0,
            Span = span with { Sprite = null },
            Face = face,
            Run = run,
            Level = (byte)(line.IsRightToLeft ? 1 : 0),
            Width = dots,
        });
        return new TextLine(line.Start, line.End, line.IsRightToLeft, CollectionsMarshal.AsSpan(pieces));
    }
}
