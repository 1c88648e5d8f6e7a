/*
 * Fills lines greedily: Add groups a paragraph's pieces into words, moves a word to a new line
 * when it doesn't fit, and hands its pieces to Put, which cuts whatever is still too wide. End
 * turns the collected pieces into a line and resets the shared state, so the next line starts
 * where the last one ended. Paragraphs are added one after another, and their lines accumulate in
 * Lines.
 */
using System.Runtime.InteropServices;

namespace Studio.Engine;

/// <summary>Breaks paragraphs into lines of a width. Widths are relative to the font size.</summary>
internal sealed class LineFiller(string text, float width)
{
    private const float Tolerance = 0.001f;
    private readonly List<TextPiece> _line = [];
    private float _filled;
    private int _start;

    public List<TextLine> Lines { get; } = [];

    /// <summary>True if a word was too long for a line and had to be split.</summary>
    public bool HasCutWord { get; private set; }

    public void Add(TextParagraph paragraph)
    {
        _start = paragraph.Start;
        var pieces = paragraph.Pieces;
        for (int from = 0, to; from < pieces.Length; from = to)
        {
            to = from;
            float word = 0;
            do
            {
                word += pieces[to].Width;
            }
            while (!pieces[to++].CanBreakAfter && to < pieces.Length);

            // A space may hang past the width instead of wrapping. With width 10 and 7 filled, a
            // word of 4 makes 11 and moves down; on an empty line it stays, and Put cuts it.
            if (!pieces[from].IsSpace && _filled + word > width + Tolerance && _line.Count > 0)
            {
                End(pieces[from].Start, paragraph);
            }

            for (int i = from; i < to; i++)
            {
                Put(pieces[i], paragraph);
            }
        }

        End(paragraph.End, paragraph);
    }

    private void Put(TextPiece piece, TextParagraph paragraph)
    {
        while (!piece.IsSpace && _filled + piece.Width > width + Tolerance)
        {
            int length = PieceCutter.LengthWithin(text, piece, width - _filled);
            if (length == 0 && _line.Count > 0)
            {
                HasCutWord = true;
                End(piece.Start, paragraph);
                continue;
            }

            // At least one whole letter is taken even if it is too wide, so each cut shortens the
            // piece. A single letter can't be cut and overflows.
            length = Math.Max(length, PieceCutter.FirstLength(text, piece));
            if (length >= piece.Length)
            {
                break;
            }

            HasCutWord |= !PieceCutter.IsThai(text, piece);
            _line.Add(PieceCutter.Part(text, piece, 0, length));
            piece = PieceCutter.Part(text, piece, length, piece.Length - length);
            End(piece.Start, paragraph);
        }

        _line.Add(piece);
        _filled += piece.Width;
    }

    private void End(int end, TextParagraph paragraph)
    {
        Lines.Add(new TextLine(_start, end, paragraph.IsRightToLeft, CollectionsMarshal.AsSpan(_line)));
        _line.Clear();
        _filled = 0;
        _start = end;
    }
}
