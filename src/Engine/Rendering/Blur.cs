using System.Numerics;
using SkiaSharp;

namespace Studio.Engine;

/// <summary>
/// Blurs its object and everything below it. It works on a copy that gets smaller the stronger the blur is. While frozen, it keeps showing the copy
/// it has, whatever changes inside.
/// </summary>
public sealed class Blur : Component
{
    /// <summary>How far a strength of 1 spreads a point, in canvas units.</summary>
    private const float Spread = 1.6f;

    private SKImage? _copy;
    private SKImage? _picture;
    private float _density;
    private float _shownStrength;

    /// <summary>From 0 (no blur) to 15.</summary>
    [field: TemplateField] public float Strength { get; set => Set(ref field, value, static node => node.MarkMoved()); } = 15;

    /// <summary>Keeps showing the picture from the moment it was frozen.</summary>
    public bool IsFrozen { get; set => Set(ref field, value, static node => node.MarkMoved()); }

    /// <summary>How often the content has been drawn, for tests and measurements.</summary>
    public int TimesDrawn { get; private set; }

    internal bool IsStale { get; set; } = true;

    /// <summary>True if the blur is strong enough to be visible.</summary>
    internal bool IsSeen => Enabled && Strength > 0.05f;

    protected internal override void OnEnable() => SceneObject.MarkMoved();

    protected internal override void OnDisable()
    {
        Drop(ref _copy);
        Drop(ref _picture);
        IsStale = true;
    }

    internal void DrawTo(SceneRenderer renderer, SKCanvas canvas, in Matrix4x4 toDevice, Vector2 size, float alpha, float pixelsPerUnit)
    {
        // The blur hides the lower resolution while it spreads a point over a few pixels of the copy.
        float shrink = (Strength * Spread * pixelsPerUnit) switch { < 5 => 1, < 10 => 0.5f, < 20 => 0.25f, _ => 0.125f };
        float density = pixelsPerUnit * shrink;
        if (_copy is null || (!IsFrozen && (IsStale || density != _density)))
        {
            Copy(renderer, size, density);
        }

        if (_picture is null || _shownStrength != Strength)
        {
            Soften(renderer);
        }

        using var paint = new SKPaint { Color = SKColors.White.WithAlpha((byte)MathF.Round(alpha * 255)) };
        canvas.SetMatrix(SceneObject.Transform.DrawingMatrix(toDevice, size));
        canvas.DrawImage(_picture!, SKRect.Create(size.X * _density, size.Y * _density), SKRect.Create(size.X, size.Y), new SKSamplingOptions(SKFilterMode.Linear), paint);
    }

    private void Copy(SceneRenderer renderer, Vector2 size, float density)
    {
        IsStale = false;
        _density = density;
        Drop(ref _copy);
        Drop(ref _picture);
        using var surface = renderer.CreateSurface(new SKSizeI((int)MathF.Ceiling(size.X * density), (int)MathF.Ceiling(size.Y * density)));
        var pivot = SceneObject.Transform.Pivot;
        var toCopy = Matrix4x4.CreateScale(density, -density, 1) * Matrix4x4.CreateTranslation(pivot.X * size.X * density, (1 - pivot.Y) * size.Y * density, 0);
        renderer.DrawInside(SceneObject, surface.Canvas, toCopy, size, density);
        _copy = surface.Snapshot();
        TimesDrawn++;
    }

    private void Soften(SceneRenderer renderer)
    {
        _shownStrength = Strength;
        Drop(ref _picture);
        using var surface = renderer.CreateSurface(new SKSizeI(_copy!.Width, _copy.Height));
        float sigma = Strength * Spread * _density;
        using var filter = SKImageFilter.CreateBlur(sigma, sigma, SKShaderTileMode.Clamp, null, SKRect.Create(_copy.Width, _copy.Height));
        using var paint = new SKPaint { ImageFilter = filter };
        surface.Canvas.DrawImage(_copy, 0, 0, new SKSamplingOptions(SKFilterMode.Nearest), paint);
        _picture = surface.Snapshot();
    }

    private static void Drop(ref SKImage? image)
    {
        image?.Dispose();
        image = null;
    }
}
