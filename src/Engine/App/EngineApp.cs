using System.Diagnostics;
using System.Numerics;
using SkiaSharp;

namespace Studio.Engine;

/// <summary>
/// One running app: its scene, time, input and drawing. Code finds its own app through <see cref="Current"/>, so several can
/// run in one process.
/// </summary>
public sealed partial class EngineApp : IDisposable
{
    /// <summary>The screen that everything is made for, in canvas units, whatever the window's size.</summary>
    public static readonly Vector2 ScreenSize = new(1080, 1920);

    private static readonly AsyncLocal<EngineApp?> Active = new();
    private readonly List<HostEvent> _events = [];
    private readonly SceneRenderer _renderer;
    private SKSizeI _drawnSize;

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
    public static EngineApp Current => Active.Value ?? throw new InvalidOperationException("No app runs here.");

    public static EngineApp? CurrentOrNull => Active.Value;

    public IHost Host { get; }

    public Clock Clock { get; } = new();

    public EngineLog Log { get; } = new();

    public FrameContext Context { get; } = new();

    public FrameWaits Waits { get; }

    public Scene Scene { get; }

    public InputRouter Input { get; }

    /// <summary>The one source of chance for looks (particles, jitter, pitches); tests seed it.</summary>
    public Random Random { get; set; } = new();

    public bool IsQuitting { get; private set; }

    /// <summary>What lies beside the game in a window wider or higher than it: colours from the middle outwards.</summary>
    public (SKColor Inner, SKColor Outer) Backdrop { get; set; } = (new(0x34, 0x24, 0x86), new(0x1B, 0x0F, 0x4D));

    /// <summary>Runs after the updates and before the late updates of each frame: tweens, routines, particles.</summary>
    public event Action? Ticked;

    /// <summary>An event that the input does not handle itself: pause, focus, dropped files, devices.</summary>
    public event Action<HostEvent>? HostEventReceived;

    /// <summary>The app goes to the background (true) or comes back.</summary>
    public event Action<bool>? PauseChanged;

    public event Action? Quitting;

    /// <summary>Makes this the app that the calling code belongs to.</summary>
    public void MakeCurrent() => Active.Value = this;

    /// <summary>Runs frames until the window closes.</summary>
    public void Run(double framesPerSecond = 60)
    {
        double last = MachineTime.Seconds;
        while (!IsQuitting)
        {
            double now = MachineTime.Seconds;
            // After a long stop (a sleeping computer, a breakpoint) animations go on where they were.
            double step = Math.Min(now - last, 0.25);
            Clock.Skip(now - last - step);
            Frame(step);
            last = now;
            double rest = now + 1 / framesPerSecond - MachineTime.Seconds;
            if (rest > 0.001)
            {
                Thread.Sleep(TimeSpan.FromSeconds(rest));
            }
        }
    }

    /// <summary>Runs one frame that comes so many seconds after the last one.</summary>
    public void Frame(double seconds = 1 / 60.0)
    {
        var oldApp = Active.Value;
        var oldContext = SynchronizationContext.Current;
        Active.Value = this;
        SynchronizationContext.SetSynchronizationContext(Context);
        try
        {
            Clock.Advance(seconds);
            ReadInput();
            Context.Pump(OnTaskError);
            Waits.RunDue();
            Scene.Lifecycle.RunStarts();
            Scene.Lifecycle.RunUpdates();
            Raise(Ticked);
            Scene.Lifecycle.RunLateUpdates();
            Scene.SettleLayout();
            Present();
            Waits.RunEndOfFrame();
        }
        finally
        {
            Active.Value = oldApp;
            SynchronizationContext.SetSynchronizationContext(oldContext);
        }
    }

    /// <summary>Runs frames for so many seconds of the app's time.</summary>
    public void RunFor(double seconds)
    {
        for (double end = Clock.RealTime + seconds - 1e-9; Clock.RealTime < end;)
        {
            Frame();
        }
    }

    /// <summary>Runs frames until a task has ended, and gives back its failure if it failed.</summary>
    public void RunUntil(Task task, double maxSeconds = 60)
    {
        double end = Clock.RealTime + maxSeconds;
        var watch = Stopwatch.StartNew();
        while (!task.IsCompleted)
        {
            Frame();
            if (Clock.RealTime > end)
            {
                // Frames without a screen are quick: other threads that take part may need more of the machine's time.
                if (watch.Elapsed.TotalSeconds > 20)
                {
                    throw new TimeoutException($"The task did not end within {maxSeconds} s of the app's time.");
                }

                Thread.Sleep(1);
            }
        }

        task.GetAwaiter().GetResult();
    }

    /// <summary>Runs code as if a frame had called it: awaits inside resume in the frame loop.</summary>
    public T Do<T>(Func<T> action)
    {
        var oldApp = Active.Value;
        var oldContext = SynchronizationContext.Current;
        Active.Value = this;
        SynchronizationContext.SetSynchronizationContext(Context);
        try
        {
            return action();
        }
        finally
        {
            Active.Value = oldApp;
            SynchronizationContext.SetSynchronizationContext(oldContext);
        }
    }

    /// <inheritdoc cref="Do{T}"/>
    public void Do(Action action) => Do(() =>
    {
        action();
        return true;
    });

    public void Quit()
    {
        if (!IsQuitting)
        {
            IsQuitting = true;
            Scene.Lifecycle.TellAll(static c => c.OnAppQuit());
            Raise(Quitting);
        }
    }

    /// <summary>Pixels of the surface per canvas unit, and the pixel of the scene's origin.</summary>
    public (float Scale, SKPoint Origin) View
    {
        get
        {
            var size = Host.PixelSize;
            return (MathF.Min(size.Width / ScreenSize.X, size.Height / ScreenSize.Y), new SKPoint(size.Width / 2f, size.Height / 2f));
        }
    }

    /// <summary>Draws the scene as it is now on any surface of the screen's proportions.</summary>
    public void DrawTo(SKSurface surface, SKSizeI size) => DrawTo(surface.Canvas, size, surface.Context);

    /// <inheritdoc cref="DrawTo(SKSurface, SKSizeI)"/>
    public void DrawTo(SKCanvas canvas, SKSizeI size, GRRecordingContext? gpu = null)
    {
        Scene.SettleLayout();
        float scale = MathF.Min(size.Width / ScreenSize.X, size.Height / ScreenSize.Y);
        var origin = new SKPoint(size.Width / 2f, size.Height / 2f);
        canvas.ResetMatrix();
        var screen = SKRect.Create(origin.X - ScreenSize.X * scale / 2, origin.Y - ScreenSize.Y * scale / 2, ScreenSize.X * scale, ScreenSize.Y * scale);
        int state = canvas.Save();
        DrawBackdrop(canvas, size, screen);
        canvas.ClipRect(screen);
        _renderer.Draw(canvas, gpu, origin, scale);
        canvas.RestoreToCount(state);
        canvas.ResetMatrix();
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
        if (ReferenceEquals(Active.Value, this))
        {
            Active.Value = null;
        }
    }

    /// <summary>Makes the parts that hang on the app beside the scene.</summary>
    partial void InitModules();

    partial void DisposeModules();

    private void DrawBackdrop(SKCanvas canvas, SKSizeI size, SKRect screen)
    {
        if (screen.Width >= size.Width - 1 && screen.Height >= size.Height - 1)
        {
            canvas.Clear(Backdrop.Outer);
            return;
        }

        using var paint = new SKPaint
        {
            Shader = SKShader.CreateRadialGradient(new SKPoint(screen.MidX, screen.MidY), MathF.Max(size.Width, size.Height) * 0.6f, [Backdrop.Inner, Backdrop.Outer], SKShaderTileMode.Clamp),
        };
        canvas.DrawPaint(paint);
    }

    private void Present()
    {
        bool changed = Scene.HasChanged || Host.PixelSize != _drawnSize;
        if (changed)
        {
            Scene.HasChanged = false;
            _drawnSize = Host.PixelSize;
            try
            {
                DrawTo(Host.BeginFrame(), _drawnSize);
            }
            catch (Exception e)
            {
                Log.Error("The frame can't be drawn", e);
            }
        }

        Host.EndFrame(changed);
    }

    private void ReadInput()
    {
        _events.Clear();
        Host.PollEvents(_events);
        Input.BeginFrame();
        for (int i = 0; i < _events.Count; i++)
        {
            try
            {
                if (!IsOvertaken(i))
                {
                    Handle(_events[i]);
                }
            }
            catch (Exception error)
            {
                Log.Error($"Input {_events[i].Kind} failed", error);
            }
        }
    }

    /// <summary>A mouse reports more often than there are frames; what counts is its movement from frame to frame.</summary>
    private bool IsOvertaken(int index)
    {
        for (int next = index + 1; _events[index].Kind == HostEventKind.PointerMove && next < _events.Count; next++)
        {
            if (_events[next].PointerId == _events[index].PointerId)
            {
                return _events[next].Kind == HostEventKind.PointerMove;
            }
        }

        return false;
    }

    private void Handle(HostEvent e)
    {
        switch (e.Kind)
        {
            case HostEventKind.Quit:
                Quit();
                break;
            case HostEventKind.Paused or HostEventKind.Resumed:
                bool paused = e.Kind == HostEventKind.Paused;
                Scene.Lifecycle.TellAll(c => c.OnAppPause(paused));
                PauseChanged?.Invoke(paused);
                break;
            default:
                Input.Handle(e);
                break;
        }

        HostEventReceived?.Invoke(e);
    }

    private void Raise(Action? handlers)
    {
        foreach (var handler in handlers?.GetInvocationList() ?? [])
        {
            try
            {
                ((Action)handler)();
            }
            catch (Exception e)
            {
                Log.Error($"{handler.Method.DeclaringType?.Name}.{handler.Method.Name} failed", e);
            }
        }
    }

    private void OnTaskError(Exception e) => Log.Error("A task of the frame loop failed", e);
}
