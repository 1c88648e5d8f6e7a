using SkiaSharp;

namespace Studio.Engine;

/// <summary>What a graphic draws with: a canvas whose (0, 0) is the top left corner of its rect, y down.</summary>
public readonly ref struct DrawContext(SKCanvas canvas, SKSize size, float alpha, float pixelsPerUnit)
{
    public SKCanvas Canvas { get; } = canvas;

    public SKSize Size { get; } = size;

    public SKRect Rect => SKRect.Create(Size);

    /// <summary>The opacity that the groups above leave; a graphic multiplies its own colours with it.</summary>
    public float Alpha { get; } = alpha;

    /// <summary>How many pixels of the surface one canvas unit covers.</summary>
    public float PixelsPerUnit { get; } = pixelsPerUnit;
}
