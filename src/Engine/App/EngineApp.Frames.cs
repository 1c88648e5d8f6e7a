using System.Diagnostics;

namespace Studio.Engine;

/// <summary>The frame loop: each frame runs the same steps in the same order.</summary>
public sealed partial class EngineApp
{
    /// <summary>The longest step of an animation: after a hitch or a long sleep, animations continue where they were.</summary>
    private const double LongestStep = 0.05;

    /// <summary>After this long without a frame, the machine has slept: no hitch takes this long.</summary>
    private const double LongestHitch = 20;

    /// <summary>How often an idle screen looks for something to do. Touches and keys wake it immediately.</summary>
    private const double RestingStep = 0.04;

    private const double FramesPerSecond = 60;

    private double _lastActivity;
    private bool _skipsDrawing;
    private int _framesSinceDrawing;
    private double _nextDrawing;

    /// <summary>True if nothing has moved or arrived for a while, so that fewer frames are run.</summary>
    public bool IsResting { get; private set; }

    /// <summary>True while nobody sees the app: its window is minimised, or the machine sleeps.</summary>
    public bool IsPaused { get; private set; }

    /// <summary>
    /// True while work continues from frame to frame, as during start-up. Frames then run without pauses, and drawing takes a quarter of the time.
    /// </summary>
    public bool IsBusy { get; set; }

    /// <summary>The scene is drawn once in this many frames. More than 1 suits tests that look at objects and not at pixels.</summary>
    public int FramesPerDrawing { get; set; } = 1;

    /// <summary>Runs frames until the window closes.</summary>
    public void Run()
    {
        double last = MachineTime.Seconds;
        while (!IsQuitting)
        {
            double now = MachineTime.Seconds;
            _skipsDrawing = IsBusy && now < _nextDrawing;
            double step = Math.Min(now - last, LongestStep);
            PassOver(now - last - step);
            Frame(step);
            last = now;
            double rest = now + (IsResting ? RestingStep : IsBusy ? 0.001 : 1 / FramesPerSecond) - MachineTime.Seconds;
            if (rest > 0.001)
            {
                if (IsResting)
                {
                    Host.WaitForEvent(rest);
                }
                else
                {
                    Thread.Sleep(TimeSpan.FromSeconds(rest));
                }
            }
        }
    }

    /// <summary>Lets time pass without frames. A long time means that the machine has slept, which is handled like any other pause.</summary>
    public void PassOver(double seconds)
    {
        if (seconds < LongestHitch || IsPaused)
        {
            Clock.Skip(seconds);
            return;
        }

        using var turn = new Turn(this);
        Clock.Sleep(seconds, () => TakeIn(new HostEvent(HostEventKind.Paused)));
        TakeIn(new HostEvent(HostEventKind.Resumed));
        IsResting = true;
    }

    /// <summary>Runs one frame, this many seconds after the last one.</summary>
    public void Frame(double seconds = 1 / 60.0)
    {
        using var turn = new Turn(this);
        Clock.Advance(seconds);
        StepAlone = Curtain?.TakeStep() ?? Clock.DeltaTime;
        bool isActive = ReadInput() | Context.Pump(OnTaskError, KeepMoving);
        Waits.RunDue();
        Scene.Lifecycle.RunStarts();
        Scene.Lifecycle.RunUpdates();
        Raise(Ticked);
        Scene.Lifecycle.RunLateUpdates();

        // Objects activated meanwhile get their texts and pictures when they are first drawn.
        Scene.Lifecycle.RunStarts();
        Scene.SettleLayout();
        Input.FollowScene();
        if (Present() | isActive)
        {
            _lastActivity = Clock.RealTime;
        }

        IsResting = !IsBusy && Tweens.Count == 0 && Clock.RealTime - _lastActivity > 0.5;
        Waits.RunEndOfFrame();
    }

    /// <summary>Runs frames for this many seconds of the app's time.</summary>
    public void RunFor(double seconds)
    {
        for (double end = Clock.RealTime + seconds - 1e-9; Clock.RealTime < end;)
        {
            Frame();
        }
    }

    /// <summary>Runs frames until a task has ended. Rethrows its exception if it failed.</summary>
    public void RunUntil(Task task, double maxSeconds = 60)
    {
        double end = Clock.RealTime + maxSeconds;
        var watch = Stopwatch.StartNew();
        while (!task.IsCompleted)
        {
            Frame();
            if (Clock.RealTime > end)
            {
                // Frames without a screen are fast, so the other threads involved may need more real time.
                if (watch.Elapsed.TotalSeconds > 20)
                {
                    throw new TimeoutException($"The task did not finish within {maxSeconds} s of app time.");
                }

                Thread.Sleep(1);
            }
        }

        task.GetAwaiter().GetResult();
    }

    /// <summary>Runs code as if a frame had called it: its awaits resume in the frame loop.</summary>
    public T Do<T>(Func<T> action)
    {
        using var turn = new Turn(this);
        return action();
    }

    /// <inheritdoc cref="Do{T}"/>
    public void Do(Action action) => Do(() =>
    {
        action();
        return true;
    });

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

    /// <summary>While this exists, the app is the current one and awaits resume in its frames.</summary>
    private readonly ref struct Turn : IDisposable
    {
        private readonly EngineApp? _app = Active.Value;
        private readonly SynchronizationContext? _context = SynchronizationContext.Current;

        public Turn(EngineApp app)
        {
            Active.Value = app;
            SynchronizationContext.SetSynchronizationContext(app.Context);
        }

        public void Dispose()
        {
            Active.Value = _app;
            SynchronizationContext.SetSynchronizationContext(_context);
        }
    }
}
