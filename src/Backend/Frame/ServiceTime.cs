using Studio.Engine;

namespace Studio.Backend;

/// <summary>
/// The services' time of day. When the machine's clock leaps away from the steady one, which nobody can set, the services go on as before:
/// what a wrong clock ends or deletes never comes back. <see cref="MatchClock"/> follows a leap that has lasted.
/// </summary>
internal sealed class ServiceTime : TimeProvider
{
    private static readonly TimeSpan _tolerance = TimeSpan.FromMinutes(1);
    private static readonly TimeSpan _doubt = TimeSpan.FromMinutes(10);

    /// <summary>As long as games wait with their own services (TimeManager).</summary>
    private static readonly TimeSpan _shortDoubt = TimeSpan.FromMinutes(3);
    private readonly TimeProvider _machine;
    private Moment _last;
    private TimeSpan _sureOn;
    private TimeSpan _mayEndOn;
    private TimeSpan _doubtedOn;

    public ServiceTime(TimeProvider machine)
    {
        _machine = machine;
        _last = new(machine.GetUtcNow(), Steady);
    }

    /// <summary>Goes on evenly, also while the machine sleeps.</summary>
    public TimeSpan Steady =>
        TimeSpan.FromSeconds(_machine == System ? MachineTime.Seconds : (double)_machine.GetTimestamp() / _machine.TimestampFrequency);

    /// <summary>Otherwise nothing may be deleted for its age.</summary>
    public bool IsSure => Steady >= _sureOn && Volatile.Read(ref _last).LeapOn is null;

    /// <summary>Otherwise nothing may end that can't begin again.</summary>
    public bool MayEnd => Steady >= _mayEndOn && Volatile.Read(ref _last).LeapOn is null;

    /// <summary>For how long nothing may end by now, since the clock may have been wrong from the start; null when that is over.</summary>
    public TimeSpan? Doubted => Steady < _mayEndOn ? Steady - _doubtedOn : null;

    /// <summary>How far the machine's clock has leapt, once it has stayed there for ten minutes; otherwise null.</summary>
    public TimeSpan? LastingLeap
    {
        get
        {
            GetUtcNow();
            return Volatile.Read(ref _last) is { LeapOn: { } since, Leap: var leap } && Steady - since >= _doubt ? leap : null;
        }
    }

    public override DateTimeOffset GetUtcNow()
    {
        var last = Volatile.Read(ref _last);
        var (clock, steady) = (_machine.GetUtcNow(), Steady);
        var expected = last.Time + (steady - last.Steady);
        var leap = clock - expected;
        if (leap.Duration() > _tolerance)
        {
            if (last.LeapOn is null || (leap - last.Leap).Duration() > _tolerance)
            {
                Volatile.Write(ref _last, last with { Leap = leap, LeapOn = steady });
            }

            return expected;
        }

        if (last.LeapOn is not null || steady - last.Steady > _tolerance)
        {
            Volatile.Write(ref _last, new(clock, steady));
        }

        return clock;
    }

    /// <summary>Believes the machine's clock as it is now.</summary>
    public void Follow() => Volatile.Write(ref _last, new(_machine.GetUtcNow(), Steady));

    /// <summary>The clock may have been wrong from the start: it is sure when nobody has set it for ten minutes.</summary>
    /// <param name="isEndAwaited">Somebody has just come who wants to see what has ended meanwhile, and waits no longer than he must.</param>
    /// <param name="passed">How long the same date has been in doubt before: short visits add up.</param>
    public void Doubt(bool isEndAwaited, TimeSpan passed)
    {
        _doubtedOn = Steady - passed;
        _sureOn = Steady + _doubt;
        _mayEndOn = isEndAwaited ? _doubtedOn + _shortDoubt : _sureOn;
    }

    /// <param name="Time">The time of day at which the two clocks last agreed.</param>
    /// <param name="Steady">The steady clock then.</param>
    /// <param name="Leap">How far the machine's clock is ahead since it has leapt.</param>
    /// <param name="LeapOn">When that was seen first; null while the clocks agree.</param>
    private sealed record Moment(DateTimeOffset Time, TimeSpan Steady, TimeSpan Leap = default, TimeSpan? LeapOn = null);
}
