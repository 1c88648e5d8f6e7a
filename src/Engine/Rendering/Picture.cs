using SkiaSharp;

namespace Studio.Engine;

/// <summary>How the filled part of a picture grows.</summary>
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

/// <summary>Shows a sprite in the object's rect, whole and undistorted unless told to stretch.</summary>
public sealed class Picture : Graphic
{
    private static readonly SKRect Whole = new(0, 0, 1, 1);

    [TemplateField] private Sprite? _sprite;
    [TemplateField] private float _shadow;
    [TemplateField] private float _fill = 1;
    [TemplateField] private FillShape _fillShape;
    [TemplateField] private bool _stretches;
    [TemplateField] private bool _covers;
    [TemplateField] private bool _isGrey;
    [TemplateField] private float _radius;
    [TemplateField] private SKRect _window = Whole;

    public Sprite? Sprite { get => _sprite; set => Change(ref _sprite, value, true); }

    /// <summary>The drop of a soft shadow below the picture.</summary>
    public float Shadow { get => _shadow; set => Change(ref _shadow, value); }

    /// <summary>The part that shows, from 0 to 1, growing as <see cref="FillShape"/> says.</summary>
    public float Fill { get => _fill; set => Change(ref _fill, Math.Clamp(value, 0, 1)); }

    public FillShape FillShape { get => _fillShape; set => Change(ref _fillShape, value); }

    /// <summary>Fills the rect whatever its proportions.</summary>
    public bool Stretches { get => _stretches; set => Change(ref _stretches, value); }

    /// <summary>Fills the rect undistorted, cutting off what stands over.</summary>
    public bool Covers { get => _covers; set => Change(ref _covers, value); }

    public bool IsGrey { get => _isGrey; set => Change(ref _isGrey, value); }

    /// <summary>Rounds the rect's corners.</summary>
    public float Radius { get => _radius; set => Change(ref _radius, value); }

    /// <summary>The part of the sprite that is shown, from 0 to 1 on both sides; beyond its edges the sprite begins anew.</summary>
    public SKRect Window { get => _window; set => Change(ref _window, value); }

    protected internal override float Overhang => _shadow * 4;

    /// <summary>Gives the rect the sprite's own size in canvas units.</summary>
    public void SetNativeSize()
    {
        if (PreferredSize(0) is { } size)
        {
            Transform.SetSize(new System.Numerics.Vector2(size.Width, size.Height));
        }
    }

    protected internal override SKSize? PreferredSize(float maxWidth) => _sprite is null ? null : new SKSize(_sprite.Image.Width, _sprite.Image.Height);

    protected internal override void Draw(in DrawContext context)
    {
        if (_sprite is not { } sprite || context.Size.Width <= 0 || context.Size.Height <= 0 || _fill <= 0)
        {
            return;
        }

        var canvas = context.Canvas;
        int state = canvas.Save();
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White.WithAlpha((byte)MathF.Round(context.Alpha * Color.Alpha)) };
        if (_isGrey || Color.WithAlpha(255) != SKColors.White)
        {
            paint.ColorFilter = _isGrey ? ColorFilters.Grey : SKColorFilter.CreateBlendMode(Color.WithAlpha(255), SKBlendMode.Modulate);
        }

        if (_radius > 0)
        {
            using var corners = new SKRoundRect(context.Rect, _radius);
            canvas.ClipRoundRect(corners, antialias: true);
        }

        if (_fill < 1 && _fillShape != FillShape.None)
        {
            using var part = FillPath.Of(_fillShape, _fill, context.Rect);
            canvas.ClipPath(part, antialias: true);
        }

        var target = Placed(sprite.Image, context.Rect);
        if (_window == Whole)
        {
            DrawScaled(sprite, canvas, target, context.PixelsPerUnit, paint);
        }
        else
        {
            DrawWindow(sprite.Image, canvas, target, paint);
        }

        canvas.RestoreToCount(state);
    }

    private void DrawWindow(SKImage image, SKCanvas canvas, SKRect target, SKPaint paint)
    {
        float scaleX = target.Width / (_window.Width * image.Width);
        float scaleY = target.Height / (_window.Height * image.Height);
        var place = SKMatrix.CreateScaleTranslation(scaleX, scaleY, target.Left - _window.Left * image.Width * scaleX, target.Top - _window.Top * image.Height * scaleY);
        var beyond = Whole.Contains(_window) ? SKShaderTileMode.Clamp : SKShaderTileMode.Repeat;
        using var pattern = image.ToShader(beyond, beyond, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear), place);
        paint.Shader = pattern;
        canvas.DrawRect(target, paint);
    }

    private void DrawScaled(Sprite sprite, SKCanvas canvas, SKRect target, float pixelsPerUnit, SKPaint paint)
    {
        int width = (int)MathF.Round(target.Width * pixelsPerUnit);
        int height = (int)MathF.Round(target.Height * pixelsPerUnit);
        if (width > 2048 || height > 2048)
        {
            canvas.DrawImage(sprite.Image, target, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear), paint);
            return;
        }

        int shadow = (int)MathF.Round(_shadow * pixelsPerUnit);
        var image = sprite.At(width, height, shadow);
        float pad = Sprite.ShadowPad(shadow) / pixelsPerUnit;
        target.Inflate(pad, pad);
        canvas.DrawImage(image, target, new SKSamplingOptions(SKFilterMode.Linear), paint);
    }

    private SKRect Placed(SKImage image, SKRect rect)
    {
        if (_stretches)
        {
            return rect;
        }

        float width = image.Width * _window.Width;
        float height = image.Height * _window.Height;
        float scale = _covers ? MathF.Max(rect.Width / width, rect.Height / height) : MathF.Min(rect.Width / width, rect.Height / height);
        return SKRect.Create(rect.MidX - width * scale / 2, rect.MidY - height * scale / 2, width * scale, height * scale);
    }
}
