using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Studio.Engine;

/// <summary>
/// Fills the area around the game in a window that is wider or higher than it, by extending the colours at the screen's edges. They get darker
/// towards the window's edge: more at the sides, less above and below, where the screen seems to continue. They are updated when the screen comes to
/// rest, and now and then while it moves. Unchanged colours cost nothing.
/// </summary>
internal sealed class Surroundings
{
    /// <summary>The number of sampled colours along an edge.</summary>
    private const int Places = 14;

    /// <summary>
    /// The colour at a place is the median of this many neighbouring samples, so that a button or its shadow at the edge leaves no trace. Backgrounds
    /// change from top to bottom, hardly from left to right.
    /// </summary>
    private const int AroundBeside = 7;
    private const int AroundAboveAndBelow = 13;

    /// <summary>The share of the screen's width that is sampled at each side. Only the background reaches that close to the edge.</summary>
    private const float Depth = 0.02f;

    /// <summary>The rows of pixels that are sampled at the top and bottom, where buttons and their shadows come close to the edge.</summary>
    private const int Rows = 2;

    /// <summary>The factors for red, green and blue next to the screen and at the window's edge. They tint white areas violet instead of grey.</summary>
    private static readonly (Vector3 Near, Vector3 Far) Beside = (new(0.9f, 0.9f, 0.94f), new(0.36f, 0.32f, 0.5f));
    private static readonly (Vector3 Near, Vector3 Far) AboveAndBelow = (Vector3.One, new(0.78f, 0.7f, 0.94f));

    /// <summary>
    /// The colour of a clear sky. It replaces snow and other white areas beside the screen, because white would look like fog. Below the screen, a
    /// white bar stays white.
    /// </summary>
    private static readonly Vector3 _sky = new(96, 156, 250);

    /// <summary>A colour counts as pale if its weakest channel is at least this share of its strongest one.</summary>
    private const float Pale = 0.7f;

    /// <summary>The number of brightness steps from the screen to the window's edge when a GPU draws them.</summary>
    private const int Steps = 8;

    private const int SameRows = 4;

    /// <summary>A moving screen is sampled this often: it may be getting dark behind a dialog, and the area around it must follow.</summary>
    private const double SecondsBetweenLooks = 0.15;

    /// <summary>The minimum time between two updates of the colours while the screen moves.</summary>
    private const double SecondsBetweenSteps = 0.05;

    /// <summary>
    /// The share of the difference to the new colours that each frame covers. The second, larger one applies while the screen moves.
    /// </summary>
    private const float Step = 0.2f;
    private const float StepWhileMoving = 0.45f;

    /// <summary>A difference too small to be seen.</summary>
    private const float Unseen = 3;

    /// <summary>The current colours along both edges, the left or upper one first.</summary>
    private readonly Vector3[] _shown = new Vector3[2 * Places];
    private readonly Vector3[] _wanted = new Vector3[2 * Places];
    private bool _isKnown;

    /// <summary>True if the colours are those of the left and right edges, false for the upper and lower ones.</summary>
    private bool _isWide;
    private bool _isStale = true;
    private bool _isFading;
    private double _lookedAt;
    private double _drawnAt;

    /// <summary>Returns whether there is something to do in this frame.</summary>
    /// <param name="screen">The game's part of the window.</param>
    /// <param name="size">The window's size.</param>
    /// <param name="moves">Whether the screen has changed in this frame.</param>
    /// <param name="now">The time in seconds.</param>
    public bool IsDue(SKRect screen, SKSizeI size, bool moves, double now)
    {
        if (screen.Width < size.Width - 1 != _isWide)
        {
            (_isWide, _isKnown, _isStale) = (!_isWide, false, true);
        }

        if (moves && !_isStale)
        {
            (_isStale, _lookedAt) = (true, now);
        }

        return (_isFading && (!moves || now - _drawnAt > SecondsBetweenSteps)) || IsToLook(moves, now);
    }

    /// <summary>Samples the screen if that is due, and moves the current colours towards the sampled ones.</summary>
    public void Follow(SKSurface surface, SKRect screen, SKSizeI size, bool moves, double now)
    {
        if (IsToLook(moves, now))
        {
            (_isStale, _lookedAt) = (moves, now);
            Look(surface, screen, size);
        }

        if (_isFading)
        {
            _drawnAt = now;
            _isFading = false;
            for (int i = 0; i < _shown.Length; i++)
            {
                var way = _wanted[i] - _shown[i];
                if (way.Length() > Unseen)
                {
                    _shown[i] += way * (moves ? StepWhileMoving : Step);
                    _isFading = true;
                }
            }

            if (_isFading)
            {
                Draw(surface.Canvas, screen, size);
            }
        }
    }

    /// <summary>Draws the current colours. Returns false if the screen hasn't been sampled yet.</summary>
    public bool Draw(SKCanvas canvas, SKRect screen, SKSizeI size)
    {
        if (_isKnown)
        {
            DrawBar(canvas, 0, _isWide ? new SKRect(0, 0, screen.Left, size.Height) : new SKRect(0, 0, size.Width, screen.Top));
            DrawBar(canvas, 1, _isWide ? new SKRect(screen.Right, 0, size.Width, size.Height) : new SKRect(0, screen.Bottom, size.Width, size.Height));
        }

        return _isKnown;
    }

    private bool IsToLook(bool moves, double now) => _isStale && (!_isKnown || !moves || now - _lookedAt > SecondsBetweenLooks);

    private void Look(SKSurface surface, SKRect screen, SKSizeI size)
    {
        float depth = Depth * screen.Width;
        LookAt(surface, 0, _isWide ? screen with { Right = screen.Left + depth } : screen with { Top = screen.Top + 1, Bottom = screen.Top + 1 + Rows });
        LookAt(surface, 1, _isWide ? screen with { Left = screen.Right - depth } : screen with { Top = screen.Bottom - 1 - Rows, Bottom = screen.Bottom - 1 });
        if (!_isKnown)
        {
            _isKnown = true;
            _wanted.CopyTo(_shown, 0);
            Draw(surface.Canvas, screen, size);
        }

        _isFading = true;
    }

    private void LookAt(SKSurface surface, int edge, SKRect strip)
    {
        var part = SKRectI.Ceiling(strip);
        using var small = new SKBitmap(new SKImageInfo(_isWide ? 1 : Places, _isWide ? Places : 1));
        using var target = small.PeekPixels();
        var sampling = new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear);
        if (surface.Context is null)
        {
            // A snapshot would copy the surface to other memory, but the window refers to the old one.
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

        int around = _isWide ? AroundBeside : AroundAboveAndBelow;
        var colors = new Vector3[Places];
        for (int i = 0; i < Places; i++)
        {
            var color = small.GetPixel(_isWide ? 0 : i, _isWide ? i : 0);
            var seen = new Vector3(color.Red, color.Green, color.Blue);
            colors[i] = _isWide ? Clear(seen) : seen;
        }

        var ground = new Vector3[Places];
        for (int i = 0; i < Places; i++)
        {
            var near = colors.AsSpan(Math.Clamp(i - (around / 2), 0, Places - around), around).ToArray();
            Array.Sort(near, (a, b) => a.LengthSquared().CompareTo(b.LengthSquared()));
            ground[i] = near[around / 2];
        }

        for (int i = 0; i < Places; i++)
        {
            _wanted[(edge * Places) + i] = (ground[Math.Max(i - 1, 0)] + (2 * ground[i]) + ground[Math.Min(i + 1, Places - 1)]) / 4;
        }
    }

    private static Vector3 Clear(Vector3 color)
    {
        float most = MathF.Max(color.X, MathF.Max(color.Y, color.Z));
        float least = MathF.Min(color.X, MathF.Min(color.Y, color.Z));
        return most <= 0 ? color : Vector3.Lerp(color, _sky * (most / 255), Math.Clamp(((least / most) - Pale) / (1 - Pale), 0, 1));
    }

    private void DrawBar(SKCanvas canvas, int edge, SKRect place)
    {
        var bar = SKRectI.Round(place);
        if (bar.Width <= 0 || bar.Height <= 0)
        {
            return;
        }

        // Only a GPU scales pictures quickly.
        using var picture = canvas.Context is null ? Paint(edge, bar.Width, bar.Height, SameRows) : Paint(edge, _isWide ? Steps : Places, _isWide ? Places : Steps, 1);
        using var paint = new SKPaint { BlendMode = SKBlendMode.Src };
        canvas.DrawImage(picture, bar, new SKSamplingOptions(canvas.Context is null ? SKFilterMode.Nearest : SKFilterMode.Linear), paint);
    }

    /// <summary>Creates the picture of a bar. Some neighbouring rows are identical, which nobody notices.</summary>
    private SKImage Paint(int edge, int width, int height, int sameRows)
    {
        int along = _isWide ? height : width;
        int outwards = _isWide ? width : height;
        var colors = new Vector3[along];
        for (int i = 0; i < along; i++)
        {
            float at = Math.Clamp((((i + 0.5f) * Places) / along) - 0.5f, 0, Places - 1);
            int place = (int)at;
            colors[i] = Vector3.Lerp(_shown[(edge * Places) + place], _shown[(edge * Places) + Math.Min(place + 1, Places - 1)], at - place);
        }

        var (near, far) = _isWide ? Beside : AboveAndBelow;
        var lights = new Vector3[outwards];
        for (int i = 0; i < outwards; i++)
        {
            int away = edge == 0 ? outwards - 1 - i : i;
            lights[i] = Vector3.Lerp(near, far, away / MathF.Max(1, outwards - 1));
        }

        var info = new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Opaque);
        using var bitmap = new SKBitmap(info);
        var pixels = MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan());
        for (int y = 0; y < height; y++)
        {
            var row = pixels.Slice(y * width, width);
            if (y % sameRows > 0)
            {
                pixels.Slice((y - 1) * width, width).CopyTo(row);
                continue;
            }

            for (int x = 0; x < width; x++)
            {
                var color = _isWide ? colors[y] * lights[x] : colors[x] * lights[y];
                row[x] = 0xFF000000 | ((uint)color.Y << 8) | (info.ColorType == SKColorType.Bgra8888
                    ? ((uint)color.X << 16) | (uint)color.Z
                    : ((uint)color.Z << 16) | (uint)color.X);
            }
        }

        bitmap.SetImmutable();
        return SKImage.FromBitmap(bitmap);
    }
}
