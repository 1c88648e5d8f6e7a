using SkiaSharp;

namespace Studio.Engine;

/// <summary>A painted surface: panel, card, pill, button face.</summary>
public sealed class Panel : Graphic
{
    private SurfacePainter? _painter;

    [field: TemplateField] public SurfaceStyle Style { get; set => Change(ref field, value); } = new();

    /// <summary>How far the face is pressed, from 0 to 1.</summary>
    public float Pressed { get; set => Change(ref field, value); }

    /// <summary>Lightens the face, as on hover.</summary>
    public bool IsLit { get; set => Change(ref field, value); }

    /// <summary>The visible share of the width, from the left: the filled part of a progress bar.</summary>
    [field: TemplateField] public float Fill { get; set => Change(ref field, Math.Clamp(value, 0, 1)); } = 1;

    /// <summary>The bar fills from the bottom up instead.</summary>
    [field: TemplateField] public bool FillsUp { get; set => Change(ref field, value); }

    private bool IsPlain => Fill >= 1 && Pressed == 0 && !IsLit;

    protected internal override float Overhang => Style.Overhang;

    /// <summary>
    /// Returns the cached picture shared by all idle panels of this style and size, and the pixel at which it starts. Null if there is none.
    /// </summary>
    internal SKImage? FindKept(in SKMatrix place, SKSize size, float pixelsPerUnit, out SKPointI start)
    {
        start = default;
        if (!IsPlain || size.Width <= 0 || size.Height <= 0)
        {
            return null;
        }

        return PainterFor(size).FindKept(place, pixelsPerUnit, out start);
    }

    protected internal override void Draw(in DrawContext context)
    {
        var size = context.Size;
        if (Fill < 1)
        {
            if (Fill <= 0)
            {
                return;
            }

            // A bar keeps its round ends however little it is filled.
            if (FillsUp)
            {
                size.Height = MathF.Max(size.Height * Fill, MathF.Min(size.Width, Style.Radius * 2));
            }
            else
            {
                size.Width = MathF.Max(size.Width * Fill, MathF.Min(size.Height, Style.Radius * 2));
            }
        }

        if (size.Width <= 0 || size.Height <= 0)
        {
            return;
        }

        // A panel that fills upwards is aligned with the bottom.
        bool isLower = size.Height < context.Size.Height;
        if (isLower)
        {
            context.Canvas.Save();
            context.Canvas.Translate(0, context.Size.Height - size.Height);
        }

        // Panels that grow or shrink have a different size each time, so they aren't cached.
        bool isGrowing = _painter is not null && !_painter.Fits(Style, size);
        var painter = PainterFor(size);
        if (isGrowing || !IsPlain || context.Canvas.Context is not null || !painter.PaintKept(context.Canvas, context.PixelsPerUnit, context.Alpha * Alpha))
        {
            painter.Paint(context.Canvas, Pressed, context.Alpha * Alpha, IsLit);
        }

        if (isLower)
        {
            context.Canvas.Restore();
        }
    }

    protected internal override void OnDestroy() => _painter?.Dispose();

    private SurfacePainter PainterFor(SKSize size)
    {
        if (_painter?.Fits(Style, size) != true)
        {
            _painter?.Dispose();
            _painter = new SurfacePainter(Style, size);
        }

        return _painter;
    }
}
