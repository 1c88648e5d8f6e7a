namespace Studio.Game;

/// <summary>Measures how many frames are shown per second, and reports the average and the worst of each minute.</summary>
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
            _windowStart = _minuteStart = now;
            _windowFrame = clock.FrameCount;
        }

        double elapsed = now - _windowStart;
        if (elapsed <= Refresh)
        {
            return;
        }

        _minute.Add((float)((clock.FrameCount - _windowFrame) / elapsed));
        _windowStart = now;
        _windowFrame = clock.FrameCount;
        if (now - _minuteStart > OneMinute)
        {
            MinuteFPSAverage = _minute.Average();
            MinuteFPSMin = _minute.Min();
            _minute.Clear();
            _minuteStart = now;
            Report();
        }
    }

    public void Report()
    {
        _log.Info($"FPS Report. Average: {MinuteFPSAverage} Min: {MinuteFPSMin}");
        Stats.Count(StatsAction.fps, (StatsProp.average, (int)(MinuteFPSAverage ?? 0)), (StatsProp.min, (int)(MinuteFPSMin ?? 0)));
    }
}
