using System.Numerics;
using SkiaSharp;

namespace Studio.Engine;

/// <summary>
/// Shows its object and everything below it blurred, from a copy that gets smaller the stronger the blur is. Frozen, it goes on
/// showing the copy it has, whatever happens inside.
/// </summary>
public sealed class Blur : Component
{
    /// <summary>What a strength of 1 spreads a point to, in canvas units.</summary>
    private const float Spread = 1.6f;

    private SKImage? _copy;
    private SKImage? _picture;
    private float _density;
    private float _shownStrength;

    /// <summary>From 0, which shows everything as it is, to 15.</summary>
    [field: TemplateField] public float Strength { get; set => Set(ref field, value, static node => node.MarkMoved()); } = 15;

    /// <summary>Keeps showing what there was when it was frozen.</summary>
    public bool IsFrozen { get; set => Set(ref field, value, static node => node.MarkMoved()); }

    /// <summary>How often the inside has been drawn; for tests and measurements.</summary>
    public int TimesDrawn { get; private set; }

    internal bool IsStale { get; set; } = true;

    /// <summary>The blur is strong enough to be seen.</summary>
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
        // The blur hides what a smaller copy lacks, as long as it spreads a point over a few of its pixels.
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
