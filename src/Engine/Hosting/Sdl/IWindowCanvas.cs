using SkiaSharp;

namespace Studio.Engine;

/// <summary>Where a window's frames are drawn, and how they reach the screen. The last frame is kept.</summary>
internal interface IWindowCanvas : IDisposable
{
    /// <summary>The surface for a window of this size in pixels.</summary>
    SKSurface Begin(SKSizeI size);

    /// <summary>Puts what was drawn last on the screen.</summary>
    void Show();
}
