using SkiaSharp;

namespace Studio.Engine;

/// <summary>Draws a window's frames and presents them. The last frame is kept.</summary>
internal interface IWindowCanvas : IDisposable
{
    /// <summary>Returns the surface for a window of this size in pixels.</summary>
    SKSurface Begin(SKSizeI size);

    /// <summary>Presents the last frame.</summary>
    void Show();
}
