using System.Globalization;

namespace Studio.Game;

/// <summary>
/// The time used by all rules. It is read from the server once at the start and then advanced by the app's own clock, so changing the device's clock
/// has no effect. Until the server's time arrives, the device's time is used.
/// </summary>
public sealed partial class TimeManager : ITimeProvider
{
    private const string TimeOffsetSecondsKey = "TimeOffsetSeconds";
    private DateTime _syncTime;
    private DateTime _gameTime;
    private DateTime _localTime;
    private double _synchronizedTime;
    private TimeSpan _timeOffset;

    /// <summary>How long ago the currently running command was issued.</summary>
    private TimeSpan _commandAge;

    public TimeManager()
    {
        _syncTime = _gameTime = _localTime = GameApp.Current.Clock.UtcNow;
        _synchronizedTime = GameApp.Current.Clock.RealTime;
    }

    /// <summary>The time of the last <see cref="Update"/>, with the developers' offset.</summary>
    public DateTime GameTime => _gameTime + _timeOffset - _commandAge;

    /// <summary>The same time in the device's time zone. UTC until the first synchronization.</summary>
    public DateTime LocalTime => _localTime + _timeOffset - _commandAge;

    public bool HasBeenSynchronized { get; private set; }

    /// <summary>The part of the developers' offset that the services follow.</summary>
    private static TimeSpan ServiceOffset => GameApp.Current.ServiceClock?.Offset ?? TimeSpan.Zero;

    /// <summary>An offset that developers set to test another day. Stored on the device.</summary>
    public int PlayerPrefsTimeOffsetSeconds
    {
        get => GameApp.Current.Preferences.GetInt(TimeOffsetSecondsKey);
        set => GameApp.Current.Preferences.SetInt(TimeOffsetSecondsKey, value);
    }

    public void Synchronize(string timeInNanoSeconds)
    {
        long ticks = long.Parse(timeInNanoSeconds, CultureInfo.InvariantCulture) / TimeSpan.NanosecondsPerTick;
        _gameTime = _syncTime = DateTime.UnixEpoch.AddTicks(ticks) - ServiceOffset;
        HasBeenSynchronized = true;
        _synchronizedTime = GameApp.Current.Clock.RealTime;
        _localTime = ToLocal(_syncTime);
        LookAtDate();
        LoadTimeOffset();
    }

    public void Update()
    {
        var clock = GameApp.Current.Clock;
        if (!HasBeenSynchronized)
        {
            _gameTime = clock.UtcNow;
            return;
        }

        double milliseconds = Math.Round((clock.RealTime - _synchronizedTime) * 1000, MidpointRounding.AwayFromZero);
        _gameTime = _syncTime.AddTicks((long)milliseconds * TimeSpan.TicksPerMillisecond);
        _localTime = ToLocal(_gameTime);
        NoteDate();
    }

    /// <summary>Returns the time of the services. It includes the developers' offset only if the services run inside the game.</summary>
    public DateTime GetGameTime() => _gameTime + ServiceOffset;

    /// <summary>Runs code with another current time. Commands use it, so that they see the time at which they were issued.</summary>
    public T At<T>(DateTime moment, Func<T> work)
    {
        var before = _commandAge;
        _commandAge += GameTime - moment;
        try
        {
            return work();
        }
        finally
        {
            _commandAge = before;
        }
    }

    public void LoadTimeOffset()
    {
        _timeOffset = TimeSpan.FromSeconds(PlayerPrefsTimeOffsetSeconds);
        if (GameApp.Current.ServiceClock is { } clock)
        {
            clock.Offset = _timeOffset;
        }
    }

    public TimeSpan GetTimeOffset()
    {
        LoadTimeOffset();
        return _timeOffset;
    }

    public void SetTimeOffset(TimeSpan timeOffset)
    {
        PlayerPrefsTimeOffsetSeconds = (int)timeOffset.TotalSeconds;
        LoadTimeOffset();
        ServiceLocator.ViewEvents.RaiseEvent(new ViewEvent { TimeOffset = new TimeOffsetViewEvent() });
    }

    public void ResetTimeOffset() => SetTimeOffset(TimeSpan.Zero);

    private static DateTime ToLocal(DateTime utc) => TimeZoneInfo.ConvertTimeFromUtc(utc, GameApp.Current.Clock.LocalTimeZone);
}
