using SkiaSharp;

namespace Studio.Engine;

/// <summary>An immutable picture for graphics. All apps of a process share it.</summary>
public sealed partial class Sprite(string name, SKImage image)
{
    private static readonly KeptPictures<(long Sprite, int Width, int Height, int Shadow)> Scaled = new(128 << 20);

    private static long _count;

    /// <summary>Identifies the sprite in the cache of scaled versions, which must not keep the sprite itself alive.</summary>
    private readonly long _id = Interlocked.Increment(ref _count);

    public string Name { get; } = name;

    public SKImage Image { get; } = image;

    /// <summary>The same picture at a higher resolution, for places that show it large. Null for most sprites.</summary>
    public Lazy<SKImage?>? Large { get; init; }

    /// <summary>Returns the version that is sharp at a width in pixels.</summary>
    public SKImage SharpAt(float width) => width > Image.Width && Large?.Value is { } large ? large : Image;

    /// <summary>
    /// Returns the picture scaled to an exact size in pixels, with a soft shadow baked in. With a shadow, the picture starts <see cref="ShadowPad"/>
    /// pixels from the edge.
    /// </summary>
    public SKImage At(int width, int height, int shadow)
    {
        var key = (_id, width, height, shadow);
        if (Scaled.Find(key) is { } known)
        {
            return known;
        }

        int pad = ShadowPad(shadow);
        using var surface = SKSurface.Create(new SKImageInfo(Math.Max(1, width + 2 * pad), Math.Max(1, height + 2 * pad), SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        using var paint = new SKPaint();
        if (shadow > 0)
        {
            paint.ImageFilter = SKImageFilter.CreateDropShadow(0, shadow, shadow, shadow, new SKColor(0x1B, 0x0F, 0x4D, 89));
        }

        surface.Canvas.DrawImage(SharpAt(width), SKRect.Create(pad, pad, width, height), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear), paint);
        var picture = surface.Snapshot();
        Scaled.Add(key, picture);
        return picture;
    }

    /// <summary>Clears the cache of scaled versions, for example after the window was resized.</summary>
    public static void ForgetSizes() => Scaled.Clear();

    public static int ShadowPad(int shadow) => shadow * 4;
}
