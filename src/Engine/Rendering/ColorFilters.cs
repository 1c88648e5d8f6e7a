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

    /// <summary>The look of disabled things: pale, with a trace of their colour.</summary>
    public static SKColorFilter Off { get; } = SKColorFilter.CreateColorMatrix(
    [
        0.19f, 0.37f, 0.07f, 0, 0.30f,
        0.17f, 0.40f, 0.07f, 0, 0.31f,
        0.17f, 0.37f, 0.10f, 0, 0.37f,
        0, 0, 0, 1, 0,
    ]);
}
