using System.Numerics;
using SkiaSharp;

namespace Studio.Engine;

/// <summary>
/// Caches the picture of everything below its object until something inside changes. Moving, scaling or fading the object redraws nothing inside.
/// </summary>
public sealed class PictureBoundary : Component
{
    /// <summary>The size limit of cached pictures. Larger objects, such as a long document, are drawn directly.</summary>
    private const int MostPixels = 4096 * 4096;

    private const int LongestSide = 8192;

    /// <summary>The viewing distance for rotated pictures, in canvas units.</summary>
    private const float EyeDistance = 1100;

    private SKImage? _picture;

    /// <summary>True if the picture belongs to the cache of panels.</summary>
    private bool _isShared;
    private SKPointI _origin;
    private Vector2 _phase;
    private float _density;
    private Vector2 _size;

    /// <summary>True if the cached picture is out of date.</summary>
    public bool IsStale { get; set; } = true;

    /// <summary>How often the content has been drawn, for tests and measurements.</summary>
    public int TimesDrawn { get; private set; }

    protected internal override void OnDisable() => Drop();

    /// <summary>Draws the cached picture, which is updated if necessary. Returns false if it would be too large to cache.</summary>
    internal bool DrawTo(SceneRenderer renderer, SKCanvas canvas, in Matrix4x4 toDevice, Vector2 size, float alpha, float pixelsPerUnit)
    {
        float scale = MathF.Max(new Vector2(toDevice.M11, toDevice.M12).Length(), new Vector2(toDevice.M21, toDevice.M22).Length());
        // A rect that stretches with its parent can be resized without a change of its own.
        IsStale |= size != _size;
        SKRect? bounds = IsStale ? renderer.BoundsOf(SceneObject, size) : null;
        if (bounds is { } inside && IsOutOfSight(canvas, toDevice, inside))
        {
            return true;
        }

        // A picture that has come to rest is redrawn sharply, for example after a zoom or a resize of the window.
        bool isSharp = _density == pixelsPerUnit || !IsUpright(toDevice, pixelsPerUnit);
        if (IsStale || !isSharp || _density < MathF.Min(scale, 4 * pixelsPerUnit) / 1.3f || _density < pixelsPerUnit)
        {
            float density = MathF.Max(pixelsPerUnit, MathF.Min(scale, 4 * pixelsPerUnit));
            // The fraction of a pixel in the object's position is kept, so that its edges are as sharp as if it were drawn directly.
            _phase = IsUpright(toDevice, density) ? new Vector2(toDevice.M41 - MathF.Floor(toDevice.M41), toDevice.M42 - MathF.Floor(toDevice.M42)) : default;
            if (!Keep(renderer, bounds ?? renderer.BoundsOf(SceneObject, size), size, density))
            {
                return false;
            }
        }

        if (_picture is null)
        {
            return true;
        }

        using var paint = new SKPaint { Color = SKColors.White.WithAlpha((byte)MathF.Round(alpha * 255)) };
        if (IsUpright(toDevice, _density))
        {
            canvas.SetMatrix(SKMatrix.Identity);
            canvas.DrawImage(_picture, MathF.Round(toDevice.M41 - _phase.X) + _origin.X, MathF.Round(toDevice.M42 - _phase.Y) + _origin.Y, new SKSamplingOptions(SKFilterMode.Nearest), paint);
            return true;
        }

        float k = 1 / _density;
        canvas.SetMatrix(InDepth(toDevice, k));
        canvas.DrawImage(_picture, _origin.X - _phase.X, _origin.Y - _phase.Y, new SKSamplingOptions(SKFilterMode.Linear, scale < _density * 0.6f ? SKMipmapMode.Linear : SKMipmapMode.None), paint);
        return true;
    }

    /// <summary>Rows outside a list's view are drawn when they scroll into it.</summary>
    private static bool IsOutOfSight(SKCanvas canvas, in Matrix4x4 toDevice, SKRect bounds)
    {
        canvas.SetMatrix(SceneRenderer.Upright(toDevice));
        return canvas.QuickReject(bounds);
    }

    /// <summary>When something rotates about its vertical or horizontal axis, its near side is shown larger.</summary>
    private static SKMatrix InDepth(in Matrix4x4 m, float scale)
    {
        var (nearX, nearY) = (-m.M13 * scale / EyeDistance, m.M23 * scale / EyeDistance);
        return new SKMatrix(
            m.M11 * scale + m.M41 * nearX, -m.M21 * scale + m.M41 * nearY, m.M41,
            m.M12 * scale + m.M42 * nearX, -m.M22 * scale + m.M42 * nearY, m.M42,
            nearX, nearY, 1);
    }

    private bool Keep(SceneRenderer renderer, SKRect bounds, Vector2 size, float density)
    {
        Drop();
        if (MathF.Max(bounds.Width, bounds.Height) * density > LongestSide || bounds.Width * bounds.Height * density * density > MostPixels)
        {
            return false;
        }

        IsStale = false;
        _density = density;
        _size = size;
        if (bounds.IsEmpty)
        {
            return true;
        }

        if (FindShared(renderer, size, density) is { } shared)
        {
            (_picture, _isShared) = (shared, true);
            TimesDrawn++;
            return true;
        }

        var pixels = new SKRectI(
            (int)MathF.Floor(bounds.Left * density + _phase.X) - 1, (int)MathF.Floor(bounds.Top * density + _phase.Y) - 1,
            (int)MathF.Ceiling(bounds.Right * density + _phase.X) + 1, (int)MathF.Ceiling(bounds.Bottom * density + _phase.Y) + 1);
        _origin = pixels.Location;
        using var surface = renderer.CreateSurface(pixels.Size);
        var toPicture = Matrix4x4.CreateScale(density, -density, 1) * Matrix4x4.CreateTranslation(_phase.X - pixels.Left, _phase.Y - pixels.Top, 0);
        renderer.DrawInside(SceneObject, surface.Canvas, toPicture, size, density);
        _picture = surface.Snapshot();
        TimesDrawn++;
        return true;
    }

    /// <summary>
    /// A single panel, such as the card of a dialog, isn't copied into a second picture: for that many pixels this takes longer than a frame.
    /// </summary>
    private SKImage? FindShared(SceneRenderer renderer, Vector2 size, float density)
    {
        if (renderer.HasGpu || SceneObject is not { Children.Count: 0, Graphics: [Panel { Enabled: true } panel] })
        {
            return null;
        }

        var toPicture = Matrix4x4.CreateScale(density, -density, 1) * Matrix4x4.CreateTranslation(_phase.X, _phase.Y, 0);
        var place = SceneObject.Transform.DrawingMatrix(toPicture, size);
        return panel.FindKept(place, new SKSize(size.X, size.Y), density, out _origin);
    }

    private void Drop()
    {
        if (!_isShared)
        {
            _picture?.Dispose();
        }

        _isShared = false;
        _picture = null;
        IsStale = true;
    }

    private static bool IsUpright(in Matrix4x4 m, float density) =>
        MathF.Abs(m.M11 - density) < 0.001f && MathF.Abs(m.M22 + density) < 0.001f && MathF.Abs(m.M12) < 0.001f && MathF.Abs(m.M21) < 0.001f;
}
