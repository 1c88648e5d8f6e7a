using System.Numerics;

namespace Studio.Engine.Tests;

/// <summary>An app without a window, for testing widgets with simulated touches. Frames are advanced by the test.</summary>
internal sealed class Stage : IDisposable
{
    public Stage()
    {
        App = new EngineApp(Host);
        App.Frame();
    }

    public HeadlessHost Host { get; } = new();

    public EngineApp App { get; }

    /// <summary>Creates a widget from the game's assets in the middle of the screen.</summary>
    public T Make<T>(float width = 0, float height = 0, SceneObject? parent = null) where T : Component
    {
        var widget = App.Layouts.Create<T>("UI/Widgets/" + typeof(T).Name, parent);
        if (width > 0)
        {
            widget.Transform.AnchorMin = widget.Transform.AnchorMax = new Vector2(0.5f);
            widget.Transform.AnchoredPosition = Vector2.Zero;
            widget.Transform.SizeDelta = new Vector2(width, height);
        }

        Assert.Empty(App.Layouts.Problems);
        App.Frame();
        return widget;
    }

    public void Press(Vector2 at) => Pointer(HostEventKind.PointerDown, at);

    public void Move(Vector2 to) => Pointer(HostEventKind.PointerMove, to);

    public void Release(Vector2 at) => Pointer(HostEventKind.PointerUp, at);

    public void Tap(Vector2 at)
    {
        Press(at);
        Release(at);
    }

    /// <summary>Drags a finger over a number of frames. By default it rests before it is lifted, so that there is no fling.</summary>
    public void Drag(Vector2 from, Vector2 way, int frames = 8, bool rests = true)
    {
        Press(from);
        for (int i = 1; i <= frames; i++)
        {
            Move(from + way * i / frames);
        }

        if (rests)
        {
            App.RunFor(0.5);
        }

        Release(from + way);
    }

    /// <summary>Runs one frame with a pointer event at a position in the scene.</summary>
    public void Pointer(HostEventKind kind, Vector2 at, int id = 0, Vector2 wheel = default)
    {
        Host.Post(new HostEvent(kind, id, new Vector2(540 + at.X, 960 - at.Y), wheel));
        App.Frame();
        Assert.Empty(App.Log.Errors);
    }

    public void Dispose() => App.Dispose();
}
