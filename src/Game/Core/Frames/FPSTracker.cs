namespace Studio.Game;

/// <summary>
/// Measures the frames per second while something moves, and reports the average and the minimum of each minute. Idle screens and the start of the
/// game are left out: they draw few frames, which says nothing about the speed of the device.
/// </summary>
public sealed class FPSTracker
{
    private const double OneMinute = 60;
    private const double Refresh = 0.25;
    private static readonly Logger _log = Logger.For<FPSTracker>();
    private readonly List<float> _minute = [];
    private bool _hasInit;
    private double _windowStart;
    private long _windowFrame;
    private double _minuteStart;

    /// <summary>The average frame rate of the last full minute.</summary>
    public float? MinuteFPSAverage { get; private set; }

    /// <summary>The lowest frame rate of the last full minute.</summary>
    public float? MinuteFPSMin { get; private set; }

    /// <summary>Called by the main loop at the beginning of every frame.</summary>
    public void Update()
    {
        var clock = GameApp.Current.Clock;
        double now = clock.RealTime;
        if (!_hasInit)
        {
            _hasInit = true;
            _minuteStart = now;
            BeginWindow();
        }

        if (GameApp.Current.Engine is { } engine && (engine.IsResting || engine.IsPaused || engine.IsBusy))
        {
            BeginWindow();
        }
        else if (now - _windowStart is var elapsed and > Refresh)
        {
            _minute.Add((float)((clock.FrameCount - _windowFrame) / elapsed));
            BeginWindow();
        }

        if (now - _minuteStart > OneMinute && _minute.Count > 0)
        {
            MinuteFPSAverage = _minute.Average();
            MinuteFPSMin = _minute.Min();
            _minute.Clear();
            _minuteStart = now;
            Report();
        }

        void BeginWindow()
        {
            _windowStart = now;
            _windowFrame = clock.FrameCount;
        }
    }

    public void Report()
    {
        _log.Info($"FPS Report. Average: {MinuteFPSAverage} Min: {MinuteFPSMin}");
        Stats.Count(StatsAction.fps, (StatsProp.average, (int)(MinuteFPSAverage ?? 0)), (StatsProp.min, (int)(MinuteFPSMin ?? 0)));
    }
}
