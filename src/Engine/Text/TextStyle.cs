using SkiaSharp;

namespace Studio.Engine;

/// <summary>The look of letters. Sizes are in canvas units.</summary>
public sealed record TextStyle
{
    public string Name { get; init; } = "";

    /// <summary>"title", "body", or the name of a font file. Missing letters come from the fallback fonts.</summary>
    public string Face { get; init; } = FontLibrary.Body;

    public float Size { get; init; } = 30;

    public SKColor Color { get; init; } = SKColors.White;

    /// <summary>If set, the letters have a gradient from <see cref="Color"/> at the top to this colour at the bottom.</summary>
    public SKColor? BottomColor { get; init; }

    public SKColor Outline { get; init; }

    /// <summary>The stroke width of the outline. Half of it is visible around the letters.</summary>
    public float OutlineWidth { get; init; }

    /// <summary>The vertical offset at which the outline is drawn again, as a hard shadow.</summary>
    public float Drop { get; init; }

    /// <summary>Extra space after each letter.</summary>
    public float LetterSpacing { get; init; }

    /// <summary>The space that a label leaves free on both sides of its text, for example on a button.</summary>
    public float Inset { get; init; }

    /// <summary>The line spacing as a factor of the font size.</summary>
    public float LineHeight { get; init; } = 1.2f;

    public bool HasOutline => OutlineWidth > 0 && Outline.Alpha > 0;

    /// <summary>How far tall letters, outline and shadow can extend beyond the text's box.</summary>
    public float Overhang => Size * 0.4f + (HasOutline ? OutlineWidth / 2 + MathF.Abs(Drop) : 0);
}
