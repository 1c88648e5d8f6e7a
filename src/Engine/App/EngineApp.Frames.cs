using System.Diagnostics;

namespace Studio.Engine;

/// <summary>How time goes on: one frame after the other, each in the same order.</summary>
public sealed partial class EngineApp
{
    /// <summary>Animations never jump further than this: after a hitch or a long sleep they go on where they were.</summary>
    private const double LongestStep = 0.05;

    /// <summary>After how long without a frame the machine has slept: no hitch lasts so long.</summary>
    private const double LongestHitch = 20;

    /// <summary>How often a still screen looks for something to do; a touch or key wakes it at once.</summary>
    private const double RestingStep = 0.04;

    private const double FramesPerSecond = 60;

    private double _lastActivity;
    private bool _skipsDrawing;
    private int _framesSinceDrawing;
    private double _nextDrawing;

    /// <summary>Nothing has moved or come in for a while, so frames come more seldom.</summary>
    public bool IsResting { get; private set; }

    /// <summary>Nobody sees the app: its window is minimised, or the machine sleeps.</summary>
    public bool IsPaused { get; private set; }

    /// <summary>Work goes on from frame to frame, as at a start: frames come without a rest, and drawing takes a quarter of the time.</summary>
    public bool IsBusy { get; set; }

    /// <summary>The scene is drawn in each so many-th frame. More than one suits whoever looks at its objects and not at the screen.</summary>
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

    /// <summary>Lets time go by without frames. If it is much, the machine has slept, which is a pause as any other.</summary>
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

    /// <summary>Runs one frame that comes so many seconds after the last one.</summary>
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

        // What was switched on meanwhile has its texts and pictures when it is first drawn.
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

    /// <summary>The time in which this app's code runs: it is the current one, and awaits resume in its frames.</summary>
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
