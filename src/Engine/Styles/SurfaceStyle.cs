using SkiaSharp;

namespace Studio.Engine;

/// <summary>How a panel, card or button looks; written in the style sheet, sizes in canvas units.</summary>
public sealed class SurfaceStyle
{
    public string Name = "";

    /// <summary>The corner radius; anything above half the height makes a pill.</summary>
    public float Radius;

    /// <summary>The colours of the face, from top to bottom.</summary>
    public SKColor[] Face = [];

    /// <summary>The face's colours run from corner to corner.</summary>
    public bool Diagonal;

    /// <summary>The raised base below the face: its colour and how far it shows.</summary>
    public SKColor Edge;

    public float Depth;

    /// <summary>A frame around the face.</summary>
    public SKColor Rim;

    public float RimWidth;

    /// <summary>A thin light line on the face's border.</summary>
    public SKColor Line;

    public float LineWidth;

    /// <summary>Dash and gap of the line.</summary>
    public float[] Dash = [];

    /// <summary>Light on the upper half of the face.</summary>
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

    /// <summary>How far the look reaches beyond the rect.</summary>
    public float Overhang => MathF.Max(Depth, Shadow.Alpha == 0 ? 0 : MathF.Abs(ShadowDrop) + ShadowBlur * 1.5f);

    /// <summary>The same look with a face of one colour.</summary>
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
