using Studio.Engine;

namespace Studio.Backend;

/// <summary>
/// The current time of the services. If the machine's clock jumps, the services continue with the time of the monotonic clock, because anything that
/// expired or was deleted due to a wrong clock couldn't be restored. <see cref="MatchClock"/> accepts a jump that has lasted.
/// </summary>
internal sealed class ServiceTime : TimeProvider
{
    private static readonly TimeSpan _tolerance = TimeSpan.FromMinutes(1);
    private static readonly TimeSpan _doubt = TimeSpan.FromMinutes(10);

    /// <summary>Games that run their own services distrust the device clock for the same time (TimeManager).</summary>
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

    /// <summary>The monotonic clock, which also continues while the machine sleeps.</summary>
    public TimeSpan Steady =>
        TimeSpan.FromSeconds(_machine == System ? MachineTime.Seconds : (double)_machine.GetTimestamp() / _machine.TimestampFrequency);

    /// <summary>True if the time is certain. While it is false, nothing may be deleted because of its age.</summary>
    public bool IsSure => Steady >= _sureOn && Volatile.Read(ref _last).LeapOn is null;

    /// <summary>True if matches may expire. While it is false, nothing may end that can't be restarted.</summary>
    public bool MayEnd => Steady >= _mayEndOn && Volatile.Read(ref _last).LeapOn is null;

    /// <summary>How long expiry has been suspended because the clock may have been wrong from the start, or null if it isn't suspended.</summary>
    public TimeSpan? Doubted => Steady < _mayEndOn ? Steady - _doubtedOn : null;

    /// <summary>How far the machine's clock has jumped, if it has stayed there for ten minutes; otherwise null.</summary>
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

    /// <summary>Accepts the current time of the machine's clock.</summary>
    public void Follow() => Volatile.Write(ref _last, new(_machine.GetUtcNow(), Steady));

    /// <summary>
    /// Doubts the clock, because it may have been wrong from the start. It is trusted again if it hasn't been changed for ten minutes.
    /// </summary>
    /// <param name="isEndAwaited">
    /// True if a player has just arrived who wants to see what has ended in the meantime. The wait is then shorter.
    /// </param>
    /// <param name="passed">How long the same date has already been in doubt, so that several short visits add up.</param>
    public void Doubt(bool isEndAwaited, TimeSpan passed)
    {
        _doubtedOn = Steady - passed;
        _sureOn = Steady + _doubt;
        _mayEndOn = isEndAwaited ? _doubtedOn + _shortDoubt : _sureOn;
    }

    /// <param name="Time">The time at which the two clocks last agreed.</param>
    /// <param name="Steady">The value of the monotonic clock at that time.</param>
    /// <param name="Leap">How far the machine's clock has jumped ahead.</param>
    /// <param name="LeapOn">When the jump was first noticed, or null while the clocks agree.</param>
    private sealed record Moment(DateTimeOffset Time, TimeSpan Steady, TimeSpan Leap = default, TimeSpan? LeapOn = null);
}
