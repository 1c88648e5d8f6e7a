namespace Studio.Engine;

/// <summary>The app's time. It advances only between frames; tests advance it by hand.</summary>
public sealed class Clock : TimeProvider
{
    private const double Haste = 4;
    private const double HurriedSeconds = 0.5;

    private DateTimeOffset _start = DateTimeOffset.UtcNow;
    private bool _isManual;
    private TimeSpan _asleep;
    private double _hurriedUntil;
    private TimeZoneInfo? _zone;

    /// <summary>Seconds since the start, as animations see them: scaled by <see cref="Scale"/> and <see cref="Hurry"/>.</summary>
    public double Time { get; private set; }

    /// <summary>Seconds since the start, as waits see them: real time, which runs faster after <see cref="Hurry"/>.</summary>
    public double WaitTime { get; private set; }

    /// <summary>Unscaled seconds since the start.</summary>
    public double RealTime { get; private set; }

    /// <summary>Scaled seconds between the last frame and this one.</summary>
    public float DeltaTime { get; private set; }

    public float RealDeltaTime { get; private set; }

    public float Scale { get; set; } = 1;

    public long FrameCount { get; private set; }

    /// <summary>The device's time of day.</summary>
    public DateTime UtcNow => GetUtcNow().UtcDateTime;

    /// <summary>The device's time zone. Tests can change it.</summary>
    public TimeZoneInfo Zone
    {
        get => _zone ?? TimeZoneInfo.Local;
        set => _zone = value;
    }

    public override TimeZoneInfo LocalTimeZone => Zone;

    /// <summary>The offset of the device's local time from UTC now.</summary>
    public TimeSpan UtcOffset => Zone.GetUtcOffset(UtcNow);

    /// <summary>The system time, or in tests the time that was set, which advances with the frames.</summary>
    public override DateTimeOffset GetUtcNow() => _isManual ? _start.AddSeconds(RealTime) : DateTimeOffset.UtcNow - _asleep;

    public override long GetTimestamp() => (long)(RealTime * TimestampFrequency);

    /// <summary>Clears the cached time zone, since the device may have travelled while the app was suspended.</summary>
    public static void ReadZoneAnew() => TimeZoneInfo.ClearCachedData();

    /// <summary>Sets the time of day, for tests. From then on, it only advances with the frames.</summary>
    public void SetUtcNow(DateTimeOffset now)
    {
        _isManual = true;
        _start = now.AddSeconds(-RealTime);
    }

    /// <summary>Advances the time. The app calls it once per frame.</summary>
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

    /// <summary>For half a second, animations and everything that waits for them run four times as fast.</summary>
    public void Hurry() => _hurriedUntil = RealTime + HurriedSeconds;

    /// <summary>Counts time that passed without frames. Animations don't advance.</summary>
    public void Skip(double seconds)
    {
        RealTime += seconds;
        WaitTime += seconds;
    }

    /// <summary>Counts the time that the machine slept. <paramref name="before"/> still sees the time at which it fell asleep.</summary>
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
