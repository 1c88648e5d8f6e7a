/*
 * Draws and keeps the finished pictures that particles are copied from. Find rounds a requested
 * size and rotation to coarse steps, so that many particles share one entry, and calls Make on a
 * miss. Make draws either the style's sprite or, without pictures, a glow or star through
 * DrawLight. The entries are never dropped while the object lives.
 */
using System.Collections.Concurrent;
using SkiaSharp;

namespace Studio.Engine;

/// <summary>
/// Caches a style's pictures in every size and rotation used: without a GPU, copying a finished picture costs a tenth of rotating and scaling it.
/// </summary>
internal sealed class ParticleStamps(ParticleStyle style)
{
    /// <summary>
    /// Rotations are 15 degrees apart.
    /// </summary>
    private const int Turns = 24;
    private const float SizeStep = 1.12f;
    private readonly ConcurrentDictionary<(int Kind, int Size, int Turn), SKImage> _stamps = new();

    /// <summary>The number of different looks.</summary>
    public int Kinds => style.Pictures.Length > 0 ? style.Pictures.Length : style.Colors.Length;

    public SKImage? Find(SpriteStore sprites, int kind, float pixels, float degrees)
    {
        // Sizes are steps on a logarithmic scale, so the rounding error is relative: 40 pixels
        // give 32.55, rounded to step 33, which is drawn at 1.12^33, about 42 pixels.
        int size = (int)MathF.Round(MathF.Log(MathF.Max(pixels, 2)) / MathF.Log(SizeStep));
        bool isRound = style.Pictures.Length == 0 && style.Shape == ParticleShape.Glow;
        // The remainder keeps its sign, so the key adds a full turn to negatives: -20 degrees give
        // -1, then 23, drawn at 345 degrees. A round glow looks alike at every angle and needs one
        // entry.
        int turn = isRound ? 0 : (int)MathF.Round(degrees / 360 * Turns) % Turns;
        var key = (kind, size, turn < 0 ? turn + Turns : turn);
        if (_stamps.TryGetValue(key, out var known))
        {
            return known;
        }

        var sprite = style.Pictures.Length > 0 ? sprites.Find(style.Pictures[kind]) : null;
        // A missing sprite isn't cached, so the next call looks for it again.
        return style.Pictures.Length > 0 && sprite is null ? null : _stamps[key] = Make(sprite, kind, MathF.Min(MathF.Pow(SizeStep, size), 512), key.Item3 * 360f / Turns);
    }

    private SKImage Make(Sprite? sprite, int kind, float size, float degrees)
    {
        // A rotated square needs up to its diagonal, about 1.42 times its side. Size 42 at 15
        // degrees gives 60, plus 2 pixels of margin.
        int side = (int)MathF.Ceiling(size * (degrees % 90 == 0 ? 1 : 1.42f)) + 2;
        using var surface = SKSurface.Create(new SKImageInfo(side, side, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        var canvas = surface.Canvas;
        canvas.Translate(side / 2f, side / 2f);
        // The canvas has y down, so a counter-clockwise turn is negative.
        canvas.RotateDegrees(-degrees);
        if (sprite is not null)
        {
            // The longer side fills the size, and the other keeps its proportion.
            float scale = size / Math.Max(sprite.Image.Width, sprite.Image.Height);
            var place = SKRect.Create(-sprite.Image.Width * scale / 2, -sprite.Image.Height * scale / 2, sprite.Image.Width * scale, sprite.Image.Height * scale);
            canvas.DrawImage(sprite.Image, place, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        }
        else
        {
            DrawLight(canvas, size / 2, style.Colors[kind]);
        }

        return surface.Snapshot();
    }

    private void DrawLight(SKCanvas canvas, float radius, SKColor color)
    {
        // White in the centre turns into the colour at 40% of the radius. Only a glow then fades
        // to nothing; a star keeps its colour to the tips.
        using var glow = SKShader.CreateRadialGradient(default, radius,
            [SKColors.White.WithAlpha(color.Alpha), color, style.Shape == ParticleShape.Glow ? color.WithAlpha(0) : color], [0, 0.4f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = glow };
        if (style.Shape == ParticleShape.Glow)
        {
            canvas.DrawCircle(0, 0, radius, paint);
            return;
        }

        using var builder = new SKPathBuilder();
        builder.MoveTo(0, -radius);
        // Goes from the top tip to the right, bottom, left and back. The centre as control point
        // bends each edge inwards.
        for (int i = 1; i <= 4; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 2);
            builder.QuadTo(0, 0, radius * sin, -radius * cos);
        }

        using var star = builder.Detach();
        using var halo = SKShader.CreateRadialGradient(default, radius * 0.6f, [color.WithAlpha(150), color.WithAlpha(0)], SKShaderTileMode.Clamp);
        paint.Shader = halo;
        canvas.DrawCircle(0, 0, radius * 0.6f, paint);
        paint.Shader = glow;
        paint.Color = SKColors.White;
        canvas.DrawPath(star, paint);
    }
}
