using SkiaSharp;

namespace Studio.Engine;

/// <summary>What a graphic draws with: a canvas whose (0, 0) is the top left corner of its rect, y down.</summary>
public readonly ref struct DrawContext(SKCanvas canvas, SKSize size, float alpha, float pixelsPerUnit)
{
    public SKCanvas Canvas { get; } = canvas;

    public SKSize Size { get; } = size;

    public SKRect Rect => SKRect.Create(Size);

    /// <summary>The combined opacity of the groups above. Graphics multiply their own colours by it.</summary>
    public float Alpha { get; } = alpha;

    /// <summary>The number of surface pixels per canvas unit.</summary>
    public float PixelsPerUnit { get; } = pixelsPerUnit;
}
