using System.Numerics;
using SkiaSharp;

namespace Studio.Engine;

/// <summary>
/// What lies beside the game in a window wider or higher than it: the colours at the screen's edges go on there, and get darker. They follow when
/// the screen rests, or now and then while it moves, and cost nothing as long as they look the same.
/// </summary>
internal sealed class Surroundings
{
    /// <summary>How many places along an edge have a colour of their own.</summary>
    private const int Places = 14;

    /// <summary>The part of the screen's width that is looked at: what stands at the very edge is its background.</summary>
    private const float Depth = 0.02f;

    /// <summary>How much light is left beside the screen, and at the window's edge.</summary>
    private const float Near = 0.9f;
    private const float Far = 0.35f;

    /// <summary>What lies behind the light.</summary>
    private static readonly Vector3 Night = new(0x1B, 0x0F, 0x4D);

    private const double SecondsBetweenLooks = 0.4;

    /// <summary>The part of the way to the new colours that each frame goes.</summary>
    private const float Step = 0.2f;

    /// <summary>A difference that nobody sees.</summary>
    private const float Unseen = 3;

    /// <summary>Red, green and blue along both edges, the left or upper one first.</summary>
    private readonly Vector3[] _shown = new Vector3[2 * Places];
    private readonly Vector3[] _wanted = new Vector3[2 * Places];
    private bool _isKnown;
    private bool _isStale = true;
    private bool _isFading;
    private double _lookedAt;

    /// <summary>Whether there is something to do in a frame.</summary>
    /// <param name="moves">The screen looks different in this frame.</param>
    /// <param name="now">The time in seconds.</param>
    public bool IsDue(bool moves, double now)
    {
        if (moves && !_isStale)
        {
            (_isStale, _lookedAt) = (true, now);
        }

        return _isFading || IsToLook(moves, now);
    }

    /// <summary>Looks at the screen if it is time to, and brings the colours beside it closer to its own.</summary>
    public void Follow(SKSurface surface, SKRect screen, SKSizeI size, bool moves, double now)
    {
        if (IsToLook(moves, now))
        {
            (_isStale, _lookedAt) = (moves, now);
            Look(surface, screen, size);
        }

        if (_isFading)
        {
            _isFading = false;
            for (int i = 0; i < _shown.Length; i++)
            {
                var way = _wanted[i] - _shown[i];
                if (way.Length() > Unseen)
                {
                    _shown[i] += way * Step;
                    _isFading = true;
                }
            }

            Draw(surface.Canvas, screen, size);
        }
    }

    /// <summary>Draws them as they are now; false before the screen was seen.</summary>
    public bool Draw(SKCanvas canvas, SKRect screen, SKSizeI size)
    {
        if (_isKnown)
        {
            bool isWide = IsWide(screen, size);
            DrawBar(canvas, 0, isWide, isWide ? new SKRect(0, 0, screen.Left, size.Height) : new SKRect(0, 0, size.Width, screen.Top));
            DrawBar(canvas, 1, isWide, isWide ? new SKRect(screen.Right, 0, size.Width, size.Height) : new SKRect(0, screen.Bottom, size.Width, size.Height));
        }

        return _isKnown;
    }

    private static bool IsWide(SKRect screen, SKSizeI size) => screen.Width < size.Width - 1;

    private bool IsToLook(bool moves, double now) => _isStale && (!_isKnown || !moves || now - _lookedAt > SecondsBetweenLooks);

    private void Look(SKSurface surface, SKRect screen, SKSizeI size)
    {
        bool isWide = IsWide(screen, size);
        float depth = Depth * screen.Width;
        LookAt(surface, 0, isWide, isWide ? screen with { Right = screen.Left + depth } : screen with { Bottom = screen.Top + depth });
        LookAt(surface, 1, isWide, isWide ? screen with { Left = screen.Right - depth } : screen with { Top = screen.Bottom - depth });
        if (!_isKnown)
        {
            _wanted.CopyTo(_shown, 0);
            Draw(surface.Canvas, screen, size);
        }

        _isFading = true;
        _isKnown = true;
    }

    private void LookAt(SKSurface surface, int edge, bool isWide, SKRect strip)
    {
        var part = SKRectI.Ceiling(strip);
        using var small = new SKBitmap(new SKImageInfo(isWide ? 1 : Places, isWide ? Places : 1));
        using var target = small.PeekPixels();
        var sampling = new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear);
        if (surface.Context is null)
        {
            // A snapshot would move the surface's pixels, which the window knows.
            using var pixels = surface.PeekPixels();
            using var source = pixels.ExtractSubset(part);
            source?.ScalePixels(target, sampling);
        }
        else
        {
            using var copy = surface.Snapshot(part);
            using var source = copy.ToRasterImage(true);
            source.ScalePixels(target, sampling);
        }

        for (int i = 0; i < Places; i++)
        {
            _wanted[(edge * Places) + i] = (ColorAt(i - 1) + (2 * ColorAt(i)) + ColorAt(i + 1)) / 4;
        }

        Vector3 ColorAt(int place)
        {
            place = Math.Clamp(place, 0, Places - 1);
            var color = small.GetPixel(isWide ? 0 : place, isWide ? place : 0);
            return new(color.Red, color.Green, color.Blue);
        }
    }

    private void DrawBar(SKCanvas canvas, int edge, bool isWide, SKRect place)
    {
        if (place.Width < 0.5f || place.Height < 0.5f)
        {
            return;
        }

        // A few pixels that are enlarged: that is quick without a GPU, too.
        const int Steps = 8;
        using var small = new SKBitmap(new SKImageInfo(isWide ? Steps : Places, isWide ? Places : Steps, SKColorType.Rgba8888, SKAlphaType.Opaque));
        for (int i = 0; i < Places; i++)
        {
            for (int step = 0; step < Steps; step++)
            {
                var color = Vector3.Lerp(Night, _shown[(edge * Places) + i], float.Lerp(Near, Far, step / (Steps - 1f)));
                int away = edge == 0 ? Steps - 1 - step : step;
                small.SetPixel(isWide ? away : i, isWide ? i : away, new SKColor((byte)color.X, (byte)color.Y, (byte)color.Z));
            }
        }

        using var picture = SKImage.FromBitmap(small);
        using var paint = new SKPaint { BlendMode = SKBlendMode.Src };
        canvas.DrawImage(picture, place, new SKSamplingOptions(SKFilterMode.Linear), paint);
    }
}
