/*
 * Strokes two joined lines as a downward arrowhead, centred in the graphic's rectangle and rebuilt
 * from its current size on each draw.
 */
using SkiaSharp;

namespace Studio.Engine;

/// <summary>A chevron that points down: it opens lists and, rotated, leads forwards or back.</summary>
public sealed class Chevron : Graphic
{
    public Chevron() => IsTouchable = false;

    [field: TemplateField] public float StrokeWidth { get; set => Change(ref field, value); } = 9;

    protected internal override void Draw(in DrawContext context)
    {
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Color = Color.WithAlpha((byte)(Color.Alpha * context.Alpha)),
            Style = SKPaintStyle.Stroke,
            StrokeWidth = StrokeWidth,
            StrokeCap = SKStrokeCap.Round,
            StrokeJoin = SKStrokeJoin.Round,
        };
        var r = context.Rect;
        // Round caps and joins reach half the stroke width beyond the path, so the inset keeps
        // them inside the rectangle.
        r.Inflate(-StrokeWidth / 2, -StrokeWidth / 2);
        // Half the arrowhead's height. The arms slope at 45 degrees unless the height limits them:
        // 40 x 40 with stroke 9 leaves 31 x 31, so 7.75.
        float rise = MathF.Min(r.Width / 2, r.Height) / 2;
        using var path = new SKPathBuilder();
        path.MoveTo(r.Left, r.MidY - rise);
        path.LineTo(r.MidX, r.MidY + rise);
        path.LineTo(r.Right, r.MidY - rise);
        using var shape = path.Detach();
        context.Canvas.DrawPath(shape, paint);
    }
}
