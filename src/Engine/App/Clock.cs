namespace Studio.Engine;

/// <summary>The app's time. It moves only between frames, and a test moves it by hand.</summary>
public sealed class Clock : TimeProvider
{
    private const double Haste = 4;
    private const double HurriedSeconds = 0.5;

    private DateTimeOffset _start = DateTimeOffset.UtcNow;
    private bool _isManual;
    private TimeSpan _asleep;
    private double _hurriedUntil;
    private TimeZoneInfo? _zone;

    /// <summary>Seconds since the start that animations see: stretched by <see cref="Scale"/> and by <see cref="Hurry"/>.</summary>
    public double Time { get; private set; }

    /// <summary>Seconds since the start that waits see: real ones, which go by faster after <see cref="Hurry"/>.</summary>
    public double WaitTime { get; private set; }

    /// <summary>Seconds since the start that nothing stretches.</summary>
    public double RealTime { get; private set; }

    /// <summary>Seconds between the last frame and this one, stretched.</summary>
    public float DeltaTime { get; private set; }

    public float RealDeltaTime { get; private set; }

    public float Scale { get; set; } = 1;

    public long FrameCount { get; private set; }

    /// <summary>The device's time of day.</summary>
    public DateTime UtcNow => GetUtcNow().UtcDateTime;

    /// <summary>The device's time zone, which a test may move.</summary>
    public TimeZoneInfo Zone
    {
        get => _zone ?? TimeZoneInfo.Local;
        set => _zone = value;
    }

    public override TimeZoneInfo LocalTimeZone => Zone;

    /// <summary>How far the device's time of day is ahead of UTC now.</summary>
    public TimeSpan UtcOffset => Zone.GetUtcOffset(UtcNow);

    /// <summary>The machine's time, or the hand-set one that moves on with the frames.</summary>
    public override DateTimeOffset GetUtcNow() => _isManual ? _start.AddSeconds(RealTime) : DateTimeOffset.UtcNow - _asleep;

    public override long GetTimestamp() => (long)(RealTime * TimestampFrequency);

    /// <summary>The device may have travelled while the app slept.</summary>
    public static void ReadZoneAnew() => TimeZoneInfo.ClearCachedData();

    /// <summary>Takes the time of day out of the machine's hands, for tests.</summary>
    public void SetUtcNow(DateTimeOffset now)
    {
        _isManual = true;
        _start = now.AddSeconds(-RealTime);
    }

    /// <summary>Moves the time on; an app calls it once a frame.</summary>
    public void Advance(double seconds)
    {
        double watched = RealTime < _hurriedUntil ? seconds * Haste : seconds;
        RealDeltaTime = (float)seconds;
        DeltaTime = (float)(watched * Scale);
        RealTime += seconds;
        WaitTime += watched;
        Time += watched * Scale;
        FrameCount++;
    }

    /// <summary>For half a second all that moves, and whoever waits for it, goes four times as fast.</summary>
    public void Hurry() => _hurriedUntil = RealTime + HurriedSeconds;

    /// <summary>Counts time that went by without frames: animations don't move on.</summary>
    public void Skip(double seconds)
    {
        RealTime += seconds;
        WaitTime += seconds;
    }

    /// <summary>Counts the time that the machine slept. What is done before sees the time at which it fell asleep.</summary>
    public void Sleep(double seconds, Action before)
    {
        _asleep = TimeSpan.FromSeconds(seconds);
        try
        {
            before();
        }
        finally
        {
            _asleep = TimeSpan.Zero;
            Skip(seconds);
        }
    }
}
