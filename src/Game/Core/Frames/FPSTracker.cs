namespace Studio.Game;

/// <summary>
/// Measures how many frames are shown per second while something moves, and reports the average and the worst of each minute. A screen
/// at rest needs few, and a start draws few between its steps: neither tells how quick the device is.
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

    /// <summary>The average of the last full minute.</summary>
    public float? MinuteFPSAverage { get; private set; }

    /// <summary>The lowest rate of the last full minute.</summary>
    public float? MinuteFPSMin { get; private set; }

    /// <summary>The main loop calls it first in every frame.</summary>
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
