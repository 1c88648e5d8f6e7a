namespace Studio.Engine;

/// <summary>
/// Letters that stay together on a line and share one look: a word, a part of a word, the spaces after it, or a picture. Widths are relative to the
/// font size.
/// </summary>
internal sealed record TextPiece
{
    public required int Start { get; init; }

    public required int Length { get; init; }

    public required TextSpan Span { get; init; }

    public required FontFace Face { get; init; }

    /// <summary>The glyphs, empty for a picture.</summary>
    public required ShapedRun Run { get; init; }

    /// <summary>Whether the letters are emboldened artificially, because there is no bold font.</summary>
    public bool IsThickened { get; init; }

    public Sprite? Picture { get; init; }

    /// <summary>The bidirectional level. Odd levels run from right to left.</summary>
    public byte Level { get; init; }

    public bool IsSpace { get; init; }

    /// <summary>Whether a line can break after this piece.</summary>
    public bool CanBreakAfter { get; init; }

    /// <summary>Extra space after each letter.</summary>
    public float Spacing { get; init; }

    public float Width { get; init; }

    public int End => Start + Length;

    public bool IsRightToLeft => (Level & 1) == 1;
}
