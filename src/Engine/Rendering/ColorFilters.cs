using SkiaSharp;

namespace Studio.Engine;

/// <summary>Colour filters that several graphics share.</summary>
internal static class ColorFilters
{
    public static SKColorFilter Grey { get; } = SKColorFilter.CreateColorMatrix(
    [
        0.30f, 0.59f, 0.11f, 0, 0,
        0.30f, 0.59f, 0.11f, 0, 0,
        0.30f, 0.59f, 0.11f, 0, 0,
        0, 0, 0, 1, 0,
    ]);
}
