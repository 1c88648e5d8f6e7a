namespace Studio.Engine;

/// <summary>
/// Letters that stay together on a line and look alike: a word, a part of it, the spaces behind it, or one picture.
/// Widths are parts of the text's size.
/// </summary>
internal sealed record TextPiece
{
    public required int Start { get; init; }

    public required int Length { get; init; }

    public required TextSpan Span { get; init; }

    public required FontFace Face { get; init; }

    /// <summary>The glyphs, empty for a picture.</summary>
    public required ShapedRun Run { get; init; }

    /// <summary>Whether its letters are thickened, for want of a bolder face.</summary>
    public bool IsThickened { get; init; }

    public Sprite? Picture { get; init; }

    /// <summary>The depth of directions around it: odd ones run from right to left.</summary>
    public byte Level { get; init; }

    public bool IsSpace { get; init; }

    /// <summary>Whether a line may end behind it.</summary>
    public bool CanBreakAfter { get; init; }

    /// <summary>Extra room after each letter.</summary>
    public float Spacing { get; init; }

    public float Width { get; init; }

    public int End => Start + Length;

    public bool IsRightToLeft => (Level & 1) == 1;
}
