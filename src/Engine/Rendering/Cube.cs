using System.Numerics;
using SkiaSharp;

namespace Studio.Engine;

/// <summary>
/// A die: a cube with round edges and a picture on each side, rotated freely in space. At rest, its front fills the object's rect. The rounded edges
/// take their colour from the pictures.
/// </summary>
public sealed class Cube : Graphic
{
    /// <summary>The distance of the eye from the centre, in edge lengths. The smaller, the stronger the perspective.</summary>
    private const float Eye = 4.5f;

    private const float Half = 0.5f;

    /// <summary>The normals of the sides: front, right, top, bottom, left, back, so that opposite sides add up to seven.</summary>
    private static readonly Vector3[] Normals = [Vector3.UnitZ, Vector3.UnitX, Vector3.UnitY, -Vector3.UnitY, -Vector3.UnitX, -Vector3.UnitZ];

    /// <summary>The right and up directions of each side's picture.</summary>
    private static readonly (Vector3 Right, Vector3 Up)[] Sides =
    [
        (Vector3.UnitX, Vector3.UnitY), (-Vector3.UnitZ, Vector3.UnitY), (Vector3.UnitX, -Vector3.UnitZ),
        (Vector3.UnitX, Vector3.UnitZ), (Vector3.UnitZ, Vector3.UnitY), (-Vector3.UnitX, Vector3.UnitY),
    ];

    private static readonly Vector3 Light = Vector3.Normalize(new(-0.4f, 0.75f, 0.8f));

    /// <summary>The pictures of the sides that show 1 to 6.</summary>
    [field: TemplateField] public Sprite[] Faces { get; set => Change(ref field, value); } = [];

    /// <summary>The part of each picture that is used for the side, without the round corners and the base in the drawing.</summary>
    [field: TemplateField] public SKRect Part { get; set => Change(ref field, value); } = new(0.12f, 0.11f, 0.88f, 0.85f);

    /// <summary>The cube's rotation. The identity shows the first side.</summary>
    [field: TemplateField] public Quaternion Turn { get; set => Change(ref field, value); } = Quaternion.Identity;

    /// <summary>Sets the rotation in degrees about the axes to the right, up and towards the viewer.</summary>
    public Vector3 Angles
    {
        get => EulerAngles.Of(Matrix4x4.CreateFromQuaternion(Turn));
        set => Turn = Quaternion.CreateFromRotationMatrix(EulerAngles.ToMatrix(value));
    }

    /// <summary>The radius of the edges, relative to their length.</summary>
    [field: TemplateField] public float Rounding { get; set => Change(ref field, Math.Clamp(value, 0.01f, 0.4f)); } = 0.14f;

    /// <summary>The strength of the shadow on the table, from 0 to 1.</summary>
    [field: TemplateField] public float Shadow { get; set => Change(ref field, value); } = 0.4f;

    /// <summary>The height above the table, in edge lengths. The shadow stays on the table and gets softer.</summary>
    [field: TemplateField] public float Lift { get; set => Change(ref field, MathF.Max(0, value)); }

    protected internal override float Overhang => MathF.Max(Transform.Width, Transform.Height) * (0.6f + Lift);

    /// <summary>Returns the rotation that shows a side, 1 to 6, with its picture upright.</summary>
    public static Quaternion Showing(int side)
    {
        var (right, up) = Sides[side - 1];
        var normal = Normals[side - 1];
        // The columns transform the side's own axes to the viewer's.
        return Quaternion.Normalize(Quaternion.CreateFromRotationMatrix(new Matrix4x4(
            right.X, up.X, normal.X, 0, right.Y, up.Y, normal.Y, 0, right.Z, up.Z, normal.Z, 0, 0, 0, 0, 1)));
    }

    /// <summary>The side, 1 to 6, that faces the viewer most.</summary>
    public int ShownSide => 1 + Enumerable.Range(0, 6).MaxBy(i => Vector3.Transform(Normals[i], Turn).Z);

    protected internal override void Draw(in DrawContext context)
    {
        float edge = MathF.Min(context.Size.Width, context.Size.Height);
        if (Faces.Length != 6 || edge <= 0)
        {
            return;
        }

        var canvas = context.Canvas;
        var middle = new SKPoint(context.Size.Width / 2, context.Size.Height / 2);
        float alpha = context.Alpha * Alpha;
        int state = canvas.Save();
        if (alpha < 0.999f)
        {
            using var layer = new SKPaint { Color = SKColors.White.WithAlpha((byte)MathF.Round(alpha * 255)) };
            var reach = context.Rect;
            reach.Inflate(Overhang, Overhang);
            canvas.SaveLayer(reach, layer);
        }

        DrawShadow(canvas, middle, edge);
        // In flight, the pictures of the resting cube are enlarged a little: otherwise new ones would have to be made for each height.
        float pixels = context.PixelsPerUnit * edge;
        // The cube gets larger as it rises towards the viewer.
        middle.Y -= edge * Lift * 0.8f;
        edge *= 1 + 0.1f * Lift;
        var view = new CubeView(Turn, middle, edge, Eye, Half);
        DrawBody(canvas, view);
        for (int i = 0; i < 6; i++)
        {
            if (view.Sees(Normals[i]))
            {
                DrawSide(canvas, view, i, pixels);
            }
        }

        canvas.RestoreToCount(state);
    }

    private void DrawShadow(SKCanvas canvas, SKPoint middle, float edge)
    {
        if (Shadow <= 0)
        {
            return;
        }

        float width = edge * (0.78f + 0.25f * Lift);
        var place = SKMatrix.CreateScaleTranslation(width, width * 0.8f, middle.X, middle.Y + edge * (0.2f + 0.1f * Lift));
        var color = new SKColor(0x1B, 0x0F, 0x4D, (byte)(255 * Math.Clamp(Shadow / (1 + Lift), 0, 1)));
        using var shader = SKShader.CreateRadialGradient(default, 1, [color, color, color.WithAlpha(0)], [0, 0.45f / (1 + Lift), 1], SKShaderTileMode.Clamp, place);
        using var paint = new SKPaint { Shader = shader };
        canvas.DrawRect(place.MapRect(new SKRect(-1, -1, 1, 1)), paint);
    }

    /// <summary>Draws the round edges with a gradient from one side's colour over that of the ridge to the other's.</summary>
    private void DrawBody(SKCanvas canvas, CubeView view)
    {
        float inner = Half - Rounding;
        var color = FaceColors.Of(Faces[0], Part);
        using (var outline = view.Outline(inner))
        using (var paint = new SKPaint { IsAntialias = true, Color = Lit(color, Vector3.UnitZ * 0.4f), Style = SKPaintStyle.StrokeAndFill, StrokeJoin = SKStrokeJoin.Round, StrokeWidth = 2 * Rounding * view.Scale })
        {
            using var body = paint.GetFillPath(outline)!;
            paint.Style = SKPaintStyle.Fill;
            canvas.DrawPath(body, paint);
            // The flat sides overlap the round edges a little.
            canvas.ClipPath(body, antialias: true);
        }

        using var strip = new SKPaint { IsAntialias = true };
        for (int i = 0; i < 8; i++)
        {
            var corner = new Vector3((i & 1) == 0 ? -1 : 1, (i & 2) == 0 ? -1 : 1, (i & 4) == 0 ? -1 : 1);
            var normal = view.Turned(Vector3.Normalize(corner));
            if (normal.Z > 0)
            {
                strip.Color = Lit(color, normal);
                canvas.DrawCircle(view.Point(corner * inner), Rounding * view.Scale * 1.04f, strip);
            }
        }

        for (int a = 0; a < 6; a++)
        {
            for (int b = 0; b < 6; b++)
            {
                if (a == b || a + b == 5 || !view.Sees(Normals[a]))
                {
                    continue;
                }

                // From the border of side a to the ridge between it and side b.
                var along = Vector3.Cross(Normals[a], Normals[b]) * inner;
                var ridge = Vector3.Normalize(Normals[a] + Normals[b]);
                var bone = (Normals[a] + Normals[b]) * inner;
                var (near, far) = (bone + Normals[a] * Rounding, bone + ridge * Rounding);
                using var shader = SKShader.CreateLinearGradient(
                    view.Point(near), view.Point(far), [Lit(FaceColors.Of(Faces[a], Part), view.Turned(Normals[a])), Lit(FaceColors.Of(Faces[a], Part), view.Turned(ridge))], SKShaderTileMode.Clamp);
                strip.Shader = shader;
                using var path = new SKPathBuilder();
                path.MoveTo(view.Point(near - along));
                path.LineTo(view.Point(near + along));
                path.LineTo(view.Point(far + along));
                path.LineTo(view.Point(far - along));
                path.Close();
                using var shape = path.Detach();
                canvas.DrawPath(shape, strip);
            }
        }
    }

    private void DrawSide(SKCanvas canvas, CubeView view, int side, float pixels)
    {
        // Scaling the picture down first avoids flicker while its side turns away.
        int length = (int)MathF.Round(pixels / MathF.Min(Part.Width, Part.Height));
        var image = length < Faces[side].Width ? Faces[side].At(length, length * Faces[side].Height / Faces[side].Width, 0) : Faces[side].Image;
        // The picture extends over the first part of the round edge.
        float size = 2 * (Half - Rounding * 0.3f);
        var (right, up) = Sides[side];
        var corner = (Normals[side] * Half) + ((up - right) * size / 2);
        int state = canvas.Save();
        canvas.Concat(view.Plane(corner, right * size, -up * size));

        float width = 1 / (Part.Width * image.Width);
        float height = 1 / (Part.Height * image.Height);
        var place = SKMatrix.CreateScaleTranslation(width, height, -Part.Left * image.Width * width, -Part.Top * image.Height * height);
        using var picture = image.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, new SKSamplingOptions(SKFilterMode.Linear), place);
        using var light = SKColorFilter.CreateBlendMode(Lit(SKColors.White, view.Turned(Normals[side])), SKBlendMode.Modulate);
        // At a very flat angle, a side shows only its colour.
        using var paint = new SKPaint { IsAntialias = true, Color = FaceColors.Of(Faces[side], Part), Shader = view.Sees(Normals[side], 0.07f) ? picture : null, ColorFilter = light };
        canvas.DrawRoundRect(new SKRect(0, 0, 1, 1), Rounding * 1.1f, Rounding * 1.1f, paint);
        canvas.RestoreToCount(state);
    }

    /// <summary>Applies the light to a colour. Shaded surfaces turn violet, never black.</summary>
    private static SKColor Lit(SKColor color, Vector3 normal)
    {
        float light = Math.Clamp(0.58f + 0.62f * Vector3.Dot(normal, Light), 0, 1);
        return new SKColor(Shade(color.Red, 0.56f), Shade(color.Green, 0.52f), Shade(color.Blue, 0.78f), color.Alpha);

        byte Shade(byte part, float least) => (byte)(part * (least + (1 - least) * light));
    }
}
