namespace Studio.Engine;

/// <summary>A piece at its place on a line; x counts from the line's left end.</summary>
internal readonly record struct PlacedPiece(TextPiece Piece, float X);

/// <summary>The pieces of one line from left to right. Widths are parts of the text's size.</summary>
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

        // Spaces at the end stand outside the line's width, on the side where the text ends.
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

    /// <summary>The indexes of the line's first letter and of the one behind its last.</summary>
    public int Start { get; }

    public int End { get; }

    public bool IsRightToLeft { get; }

    public PlacedPiece[] Pieces { get; }

    /// <summary>The width without spaces at the end.</summary>
    public float Width { get; }

    /// <summary>How far the middle of the letters lies above their line.</summary>
    public float Middle { get; }

    /// <summary>The largest size on the line.</summary>
    public float Scale { get; }
}
