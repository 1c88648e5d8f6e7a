using SkiaSharp;

namespace Studio.Engine;

/// <summary>
/// A cache of painted surfaces, for drawing without a GPU: shadows, rays and gradients are painted once for all panels of a style and size.
/// </summary>
internal static class SurfacePictures
{
    public static KeptPictures<Key> All { get; } = new(48 << 20);

    /// <summary>A surface of a size, at a number of pixels per unit, with a subpixel offset.</summary>
    public readonly record struct Key(SurfaceStyle Style, SKSize Size, float Density, SKPoint Phase);
}
