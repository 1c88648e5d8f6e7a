namespace Studio.Engine;

/// <summary>A piece and its position on a line. x is relative to the line's left end.</summary>
internal readonly record struct PlacedPiece(TextPiece Piece, float X);

/// <summary>The pieces of one line from left to right. Widths are relative to the font size.</summary>
internal sealed class TextLine
{
    public TextLine(int start, int end, bool isRightToLeft, ReadOnlySpan<TextPiece> pieces)
    {
        Start = start;
        End = end;
        IsRightToLeft = isRightToLeft;
        int visible = pieces.Length;
        while (visible > 0 && pieces[visible - 1].IsSpace)
        {
            visible--;
        }

        // Trailing spaces don't count for the line's width. They are placed beyond the end of the text.
        byte side = (byte)(isRightToLeft ? 1 : 0);
        float hanging = 0;
        var order = new TextPiece[pieces.Length];
        for (int i = 0; i < order.Length; i++)
        {
            order[i] = i < visible ? pieces[i] : pieces[i] with { Level = side };
            hanging += i < visible ? 0 : pieces[i].Width;
            Scale = Math.Max(Scale, pieces[i].Span.Scale);
        }

        Scale = pieces.Length == 0 ? 1 : Scale;
        Middle = pieces.Length == 0 ? 0 : pieces[0].Face.Middle * Scale;
        Bidi.Reorder(order);
        Pieces = new PlacedPiece[order.Length];
        float x = isRightToLeft ? -hanging : 0;
        for (int i = 0; i < order.Length; i++)
        {
            Pieces[i] = new PlacedPiece(order[i], x);
            x += order[i].Width;
        }

        Width = isRightToLeft ? x : x - hanging;
    }

    /// <summary>The index of the line's first letter, and the index after its last one.</summary>
    public int Start { get; }

    public int End { get; }

    public bool IsRightToLeft { get; }

    public PlacedPiece[] Pieces { get; }

    /// <summary>The width without trailing spaces.</summary>
    public float Width { get; }

    /// <summary>How far the visual centre of the letters is above the baseline.</summary>
    public float Middle { get; }

    /// <summary>The largest font size on the line, as a factor.</summary>
    public float Scale { get; }
}
