using SkiaSharp;

namespace Studio.Engine;

/// <summary>The formatting that tags give some letters.</summary>
internal sealed record TextSpan
{
    public static TextSpan Plain { get; } = new();

    /// <summary>The colour, or null for the style's own.</summary>
    public SKColor? Color { get; init; }

    /// <summary>The size as a factor of the style's.</summary>
    public float Scale { get; init; } = 1;

    public bool IsBold { get; init; }

    public bool IsItalic { get; init; }

    public string? Link { get; init; }

    /// <summary>A picture that replaces the letter.</summary>
    public string? Sprite { get; init; }

    public bool HasSameShape(TextSpan other) =>
        ReferenceEquals(this, other) || (Scale == other.Scale && IsBold == other.IsBold && IsItalic == other.IsItalic && Sprite == other.Sprite);
}
