using SkiaSharp;

namespace Studio.Engine;

/// <summary>What the player sees while one frame takes long.</summary>
public sealed partial class EngineApp
{
    /// <summary>Covers the game while it is being built. Null while the player sees the game itself.</summary>
    internal Curtain? Curtain { get; set; }

    /// <summary>
    /// How many seconds an <see cref="IMovesAlone"/> advances in this frame. Less than for other objects if a curtain has already moved it.
    /// </summary>
    public float StepAlone { get; private set; }

    /// <summary>Long-running work calls this between its steps, so that a curtain in front of it keeps moving.</summary>
    public void KeepMoving() => Curtain?.MoveOn();

    /// <summary>The pixels that an object and its descendants cover.</summary>
    internal SKRect PlaceOf(SceneObject node) => _renderer.PlaceOf(node, View.Origin, View.Scale);

    /// <summary>
    /// Draws an object's current look immediately, within a frame, in one place or everywhere. It hides everything behind it there.
    /// </summary>
    internal void ShowAlone(SceneObject node, SKRect? place)
    {
        if (_beside is null || _isStretched || Host.PixelSize != _drawnSize)
        {
            return;
        }

        var surface = Host.BeginFrame();
        using var state = new SKAutoCanvasRestore(surface.Canvas);
        surface.Canvas.ClipRect(ScreenOn(_drawnSize));
        if (place is { } part)
        {
            surface.Canvas.ClipRect(part);
        }

        new SceneRenderer(Scene).DrawAlone(node, surface, View.Origin, View.Scale);
        Host.EndFrame(changed: true);
    }
}
