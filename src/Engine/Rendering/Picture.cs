/*
 * Draws a sprite into an object's rect, with optional tint, shadow, round corners and partial
 * fill. Draw sets up the paint and the clips first, then Placed works out the target rect from the
 * sprite's proportions. DrawScaled handles the whole sprite, and DrawWindow handles a Window that
 * shows a part of it or repeats it. Both work in canvas units and use the pixels per unit only to
 * pick an image of a suitable resolution.
 */
using SkiaSharp;

namespace Studio.Engine;

/// <summary>The direction in which a picture is filled.</summary>
public enum FillShape
{
    None,
    Right,
    Left,
    Up,
    Down,
    Clockwise,
    CounterClockwise,
}

/// <summary>Shows a sprite in the object's rect, whole and undistorted by default.</summary>
public sealed class Picture : Graphic
{
    private static readonly SKRect Whole = new(0, 0, 1, 1);

    [field: TemplateField] public Sprite? Sprite { get; set => Change(ref field, value, true); }

    /// <summary>The vertical offset of a soft shadow below the picture.</summary>
    [field: TemplateField] public float Shadow { get; set => Change(ref field, value); }

    /// <summary>The visible share, from 0 to 1, in the direction of <see cref="FillShape"/>.</summary>
    [field: TemplateField] public float Fill { get; set => Change(ref field, Math.Clamp(value, 0, 1)); } = 1;

    /// <summary>
    /// With None, the default, Fill hides nothing until it reaches 0, where Draw returns early.
    /// </summary>
    [field: TemplateField] public FillShape FillShape { get; set => Change(ref field, value); }

    /// <summary>Stretches the sprite to the rect, whatever its proportions.</summary>
    [field: TemplateField] public bool Stretches { get; set => Change(ref field, value); }

    /// <summary>Fills the rect without distortion, cropping what doesn't fit.</summary>
    [field: TemplateField] public bool Covers { get; set => Change(ref field, value); }

    [field: TemplateField] public bool IsGrey { get; set => Change(ref field, value); }

    /// <summary>The radius of the rect's corners.</summary>
    [field: TemplateField] public float Radius { get; set => Change(ref field, value); }

    /// <summary>The visible part of the sprite, from 0 to 1 on both axes. Beyond its edges the sprite repeats.</summary>
    [field: TemplateField] public SKRect Window { get; set => Change(ref field, value); } = Whole;

    /// <summary>
    /// The renderer inflates the bounds by this on every side, so a Shadow of 5 reserves 20 units
    /// around the rect.
    /// </summary>
    protected internal override float Overhang => Shadow * 4;

    /// <summary>
    /// One image pixel counts as one canvas unit. Window and maxWidth have no influence.
    /// </summary>
    protected internal override SKSize? PreferredSize(float maxWidth) => Sprite is null ? null : new SKSize(Sprite.Image.Width, Sprite.Image.Height);

    protected internal override void Draw(in DrawContext context)
    {
        if (Sprite is not { } sprite || context.Size.Width <= 0 || context.Size.Height <= 0 || Fill <= 0)
        {
            return;
        }

        var canvas = context.Canvas;
        int state = canvas.Save();
        // Both alphas are multiplied: 0.5 from the context and 200 from Color give 100.
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White.WithAlpha((byte)MathF.Round(context.Alpha * Color.Alpha)) };
        // The colour's alpha is already in the paint, so the filter gets an opaque colour;
        // otherwise transparency would count twice. Grey wins over a tint.
        if (IsGrey || Color.WithAlpha(255) != SKColors.White)
        {
            paint.ColorFilter = IsGrey ? ColorFilters.Grey : SKColorFilter.CreateBlendMode(Color.WithAlpha(255), SKBlendMode.Modulate);
        }

        if (Radius > 0)
        {
            using var corners = new SKRoundRect(context.Rect, Radius);
            canvas.ClipRoundRect(corners, antialias: true);
        }

        if (Fill < 1 && FillShape != FillShape.None)
        {
            using var part = FillPath.Of(FillShape, Fill, context.Rect);
            canvas.ClipPath(part, antialias: true);
        }

        var target = Placed(sprite.Image, context.Rect);
        if (Window == Whole)
        {
            DrawScaled(sprite, canvas, target, context.PixelsPerUnit, paint);
        }
        else
        {
            DrawWindow(sprite, canvas, target, context.PixelsPerUnit, paint);
        }

        canvas.RestoreToCount(state);
    }

    private void DrawWindow(Sprite sprite, SKCanvas canvas, SKRect target, float pixelsPerUnit, SKPaint paint)
    {
        // This is the size of the whole sprite when its window fills the target: a target 100 wide
        // with a window 0.25 wide gives 400.
        float width = target.Width / Window.Width;
        float height = target.Height / Window.Height;
        var image = sprite.Image;
        var mipmap = SKMipmapMode.Linear;
        int pixelWidth = (int)MathF.Round(width * pixelsPerUnit);
        int pixelHeight = (int)MathF.Round(height * pixelsPerUnit);
        if (pixelWidth is > 0 and <= 2048 && pixelHeight is > 0 and <= 2048)
        {
            // Drawing a picture that already has its final size is several times faster.
            (image, mipmap) = (sprite.At(pixelWidth, pixelHeight, 0), SKMipmapMode.None);
        }

        // Scales image pixels to units and shifts the sprite so that the window's corner meets the
        // target's. With width 400, Window.Left 0.5 and target.Left 10, the sprite starts at -190.
        var place = SKMatrix.CreateScaleTranslation(width / image.Width, height / image.Height, target.Left - Window.Left * width, target.Top - Window.Top * height);
        // Inside the sprite, clamping keeps the filter from mixing in pixels of the opposite edge.
        // Repeating is needed only when the window reaches beyond it.
        var beyond = Whole.Contains(Window) ? SKShaderTileMode.Clamp : SKShaderTileMode.Repeat;
        using var pattern = image.ToShader(beyond, beyond, new SKSamplingOptions(SKFilterMode.Linear, mipmap), place);
        paint.Shader = pattern;
        canvas.DrawRect(target, paint);
    }

    private void DrawScaled(Sprite sprite, SKCanvas canvas, SKRect target, float pixelsPerUnit, SKPaint paint)
    {
        int width = (int)MathF.Round(target.Width * pixelsPerUnit);
        int height = (int)MathF.Round(target.Height * pixelsPerUnit);
        // Beyond 2048 pixels on either side no image of the exact size is requested; the canvas
        // scales one chosen by width, and the shadow isn't passed on.
        if (width > 2048 || height > 2048)
        {
            canvas.DrawImage(sprite.SharpAt(width), target, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear), paint);
            return;
        }

        int shadow = (int)MathF.Round(Shadow * pixelsPerUnit);
        var image = sprite.At(width, height, shadow);
        // The pad is in pixels and is converted back to units. The target grows by it on all
        // sides, so the sprite keeps its size within the padded image: 12 pixels at 2 per unit add
        // 6 units.
        float pad = Sprite.ShadowPad(shadow) / pixelsPerUnit;
        target.Inflate(pad, pad);
        canvas.DrawImage(image, target, new SKSamplingOptions(SKFilterMode.Linear), paint);
    }

    private SKRect Placed(SKImage image, SKRect rect)
    {
        if (Stretches)
        {
            return rect;
        }

        // Only the window's part of the image determines the proportions. A 200 x 100 image in a
        // 100 x 100 rect gets scale 0.5 and becomes 100 x 50, centred; with Covers the scale is 1
        // and the target extends 50 units past the left and right edges.
        float width = image.Width * Window.Width;
        float height = image.Height * Window.Height;
        float scale = Covers ? MathF.Max(rect.Width / width, rect.Height / height) : MathF.Min(rect.Width / width, rect.Height / height);
        return SKRect.Create(rect.MidX - width * scale / 2, rect.MidY - height * scale / 2, width * scale, height * scale);
    }
}
