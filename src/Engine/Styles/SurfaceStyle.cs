using SkiaSharp;

namespace Studio.Engine;

/// <summary>The look of a panel, card or button. Written in the style sheet, with sizes in canvas units.</summary>
public sealed class SurfaceStyle
{
    public string Name = "";

    /// <summary>The corner radius. Anything above half the height creates a pill.</summary>
    public float Radius;

    /// <summary>The colours of the face, from top to bottom.</summary>
    public SKColor[] Face = [];

    /// <summary>The gradient runs diagonally from corner to corner.</summary>
    public bool Diagonal;

    /// <summary>The raised base below the face: its colour and visible height.</summary>
    public SKColor Edge;

    public float Depth;

    /// <summary>A border around the face.</summary>
    public SKColor Rim;

    public float RimWidth;

    /// <summary>A thin light line on the face's border.</summary>
    public SKColor Line;

    public float LineWidth;

    /// <summary>The length of the line's dashes and gaps.</summary>
    public float[] Dash = [];

    /// <summary>A highlight on the upper half of the face.</summary>
    public bool Gloss;

    public SKColor Shadow;

    public float ShadowDrop;

    public float ShadowBlur;

    /// <summary>Light rays behind the content: colour, number, centre (0 to 1) and radius.</summary>
    public SKColor Rays;

    public int RayCount = 12;

    public float[] RayCenter = [0.5f, 0.5f];

    public float RayRadius;

    public float RayTurn;

    /// <summary>How far the surface extends beyond its rect.</summary>
    public float Overhang => MathF.Max(Depth, Shadow.Alpha == 0 ? 0 : MathF.Abs(ShadowDrop) + ShadowBlur * 1.5f);

    /// <summary>Returns the same style with a single face colour.</summary>
    public SurfaceStyle WithFace(SKColor color)
    {
        if (Face is [var own] && own == color)
        {
            return this;
        }

        var style = (SurfaceStyle)MemberwiseClone();
        style.Face = [color];
        return style;
    }
}
