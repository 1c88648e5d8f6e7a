using SkiaSharp;

namespace Studio.Engine;

/// <summary>What the player sees while the work of one frame takes long.</summary>
public sealed partial class EngineApp
{
    /// <summary>Hides the game while it is being built; null when the player sees the game itself.</summary>
    internal Curtain? Curtain { get; set; }

    /// <summary>How many seconds an <see cref="IMovesAlone"/> moves on in this frame: fewer than the others if a curtain has moved it meanwhile.</summary>
    public float StepAlone { get; private set; }

    /// <summary>Long work calls it between its parts: a curtain before it goes on moving.</summary>
    public void KeepMoving() => Curtain?.MoveOn();

    /// <summary>The pixels that an object and all below it cover.</summary>
    internal SKRect PlaceOf(SceneObject node) => _renderer.PlaceOf(node, View.Origin, View.Scale);

    /// <summary>Shows within a frame how an object looks now, in one place or everywhere. It covers all that lies behind it there.</summary>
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
