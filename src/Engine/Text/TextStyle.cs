using SkiaSharp;

namespace Studio.Engine;

/// <summary>How letters look. Sizes are canvas units.</summary>
public sealed record TextStyle
{
    public string Name { get; init; } = "";

    /// <summary>"title", "body", or the name of a font file; letters it lacks come from the fallback faces.</summary>
    public string Face { get; init; } = FontLibrary.Body;

    public float Size { get; init; } = 30;

    public SKColor Color { get; init; } = SKColors.White;

    /// <summary>Where set, the letters run from <see cref="Color"/> at the top to this colour at the bottom.</summary>
    public SKColor? BottomColor { get; init; }

    public SKColor Outline { get; init; }

    /// <summary>The width of the outline's stroke; half of it shows around the letters.</summary>
    public float OutlineWidth { get; init; }

    /// <summary>How far the outline shows again below the letters, as their hard shadow.</summary>
    public float Drop { get; init; }

    /// <summary>Extra room after each letter.</summary>
    public float LetterSpacing { get; init; }

    /// <summary>Room that a label leaves free at both sides of its text, as on a button.</summary>
    public float Inset { get; init; }

    /// <summary>The distance of lines as a factor of the size.</summary>
    public float LineHeight { get; init; } = 1.2f;

    public bool HasOutline => OutlineWidth > 0 && Outline.Alpha > 0;

    /// <summary>How far tall letters, outline and drop can reach beyond the text's box.</summary>
    public float Overhang => Size * 0.4f + (HasOutline ? OutlineWidth / 2 + MathF.Abs(Drop) : 0);
}
