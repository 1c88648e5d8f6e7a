/*
 * Paints the disc in three layers: the wedges, a ring of shadow near the edge, then the pegs,
 * which thus stay unshaded. Wedges and pegs share the same half-step offset, so wedge 0 is centred
 * at the top and the pegs land on borders. Sizes come from the width alone, so a square area is
 * expected.
 */
using SkiaSharp;
using Studio.Engine;

namespace Studio.Game;

/// <summary>The coloured wedges of a wheel, clockwise from the top, with a peg at each border.</summary>
public sealed class WheelDisc : Graphic
{
    private static readonly SKColor _shade = new(0x1B, 0x0F, 0x4D);

    /// <summary>The colours of the wedges, used in turn.</summary>
    public SKColor[] Colors = [SKColors.White];

    public int Count { get; set => Change(ref field, value); } = 8;

    /// <summary>The wedge that stays bright while the others are dimmed; -1 for none.</summary>
    public int Chosen { get; set => Change(ref field, value); } = -1;

    protected override void Draw(in DrawContext context)
    {
        float radius = context.Size.Width / 2;
        var middle = new SKPoint(radius, radius);
        for (int i = 0; i < Count; i++)
        {
            // A Chosen of Count or more matches no wedge, so all are dimmed.
            DrawWedge(context.Canvas, middle, i, Chosen >= 0 && Chosen != i);
        }

        // A shadow that the rim casts on the disc.
        using var shader = SKShader.CreateRadialGradient(middle, radius, [_shade.WithAlpha(0), _shade.WithAlpha(120)], [0.88f, 1], SKShaderTileMode.Clamp);
        using var depth = new SKPaint { IsAntialias = true, Shader = shader };
        context.Canvas.DrawCircle(middle, radius, depth);
        for (int i = 0; i < Count; i++)
        {
            DrawPeg(context.Canvas, middle, 2 * MathF.PI * (i + 0.5f) / Count);
        }
    }

    /// <summary>
    /// Goes from a to b as part goes from 0 to 1, and drops alpha. Red 255 mixed with 27 at 0.55
    /// gives 129.
    /// </summary>
    private static SKColor Mix(SKColor a, SKColor b, float part) => new(
        (byte)(a.Red + (b.Red - a.Red) * part), (byte)(a.Green + (b.Green - a.Green) * part), (byte)(a.Blue + (b.Blue - a.Blue) * part));

    private void DrawWedge(SKCanvas canvas, SKPoint middle, int index, bool isDim)
    {
        float step = 360f / Count;
        // Colors must not be empty, or the remainder throws. With 7 wedges and 3 colours, wedge 6
        // repeats the colour of its neighbour, wedge 0.
        var color = Colors[index % Colors.Length];
        color = isDim ? Mix(color, _shade, 0.55f) : color;
        using var builder = new SKPathBuilder();
        builder.MoveTo(middle);
        // Skia measures angles clockwise from the right, hence the -90. With 8 wedges, wedge 0
        // runs from -112.5 to -67.5 degrees.
        builder.ArcTo(new SKRect(0, 0, 2 * middle.X, 2 * middle.X), -90 + (index - 0.5f) * step, step, false);
        builder.Close();
        using var wedge = builder.Detach();
        using var shader = SKShader.CreateRadialGradient(
            middle, middle.X, [Mix(color, SKColors.White, 0.4f), color, Mix(color, _shade, 0.25f)], [0.1f, 0.68f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = shader };
        using var line = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 6, Color = SKColors.White.WithAlpha(isDim ? (byte)70 : (byte)200) };
        canvas.DrawPath(wedge, paint);
        canvas.DrawPath(wedge, line);
    }

    private static void DrawPeg(SKCanvas canvas, SKPoint middle, float angle)
    {
        var (sin, cos) = MathF.SinCos(angle);
        // The centre lies 16 inside the rim, so the face with radius 12 stays on the disc.
        var place = new SKPoint(middle.X + sin * (middle.X - 16), middle.Y - cos * (middle.X - 16));
        using var shadow = new SKPaint { IsAntialias = true, Color = _shade.WithAlpha(110) };
        using var face = new SKPaint { IsAntialias = true, Color = new SKColor(0xFF, 0xE5, 0x52) };
        using var light = new SKPaint { IsAntialias = true, Color = SKColors.White.WithAlpha(220) };
        canvas.DrawCircle(place.X, place.Y + 4, 13, shadow);
        canvas.DrawCircle(place, 12, face);
        canvas.DrawCircle(place.X - 3, place.Y - 4, 4, light);
    }
}
