using System.Numerics;
using SkiaSharp;

namespace Studio.Engine;

/// <summary>
/// One running app: its scene, time, input and drawing. Code finds its own app through <see cref="Current"/>, so several can
/// run in one process.
/// </summary>
public sealed partial class EngineApp : IDisposable
{
    /// <summary>The size in canvas units that everything is designed for, whatever the window's size.</summary>
    public static readonly Vector2 ScreenSize = new(1080, 1920);

    private static readonly AsyncLocal<EngineApp?> Active = new();
    private readonly SceneRenderer _renderer;

    public EngineApp(IHost host)
    {
        Host = host;
        Waits = new FrameWaits(Clock);
        Scene = new Scene(this);
        Input = new InputRouter(this);
        _renderer = new SceneRenderer(Scene);
        Active.Value = this;
        InitModules();
    }

    /// <summary>The app that the running code belongs to.</summary>
    public static EngineApp Current => Active.Value ?? throw new InvalidOperationException("No app is running in this context.");

    public static EngineApp? CurrentOrNull => Active.Value;

    public IHost Host { get; }

    public Clock Clock { get; } = new();

    public EngineLog Log { get; } = new();

    public FrameContext Context { get; } = new();

    public FrameWaits Waits { get; }

    public Scene Scene { get; }

    public InputRouter Input { get; }

    /// <summary>The random source for visual effects (particles, jitter, pitches). Tests seed it.</summary>
    public Random Random { get; set; } = new();

    public bool IsQuitting { get; private set; }

    /// <summary>The colours around the game in a window that is wider or higher than it, from the centre outwards.</summary>
    public (SKColor Inner, SKColor Outer) Backdrop { get; init; } = (new(0x34, 0x24, 0x86), new(0x1B, 0x0F, 0x4D));

    /// <summary>Runs after the updates and before the late updates of each frame: tweens, routines, particles.</summary>
    public event Action? Ticked;

    /// <summary>Raised for events that the input doesn't handle itself: pause, focus, dropped files, devices.</summary>
    public event Action<HostEvent>? HostEventReceived;

    /// <summary>Raised with true when the app goes to the background, and with false when it returns.</summary>
    public event Action<bool>? PauseChanged;

    public event Action? Quitting;

    /// <summary>Makes this the current app of the calling code.</summary>
    public void MakeCurrent() => Active.Value = this;

    public void Quit()
    {
        if (!IsQuitting)
        {
            IsQuitting = true;
            Scene.Lifecycle.TellAll(static c => c.OnAppQuit());
            Raise(Quitting);
        }
    }

    public void Dispose()
    {
        Quit();
        foreach (var root in Scene.Roots.ToArray())
        {
            root.Destroy();
        }

        DisposeModules();
        Host.Dispose();

        // The window is already closed, however long the audio device takes.
        Audio.Dispose();
        if (ReferenceEquals(Active.Value, this))
        {
            Active.Value = null;
        }
    }
}
