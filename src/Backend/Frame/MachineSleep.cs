using Studio.Engine;

namespace Studio.Backend;

/// <summary>Detects that the machine has been asleep. The services stop during that time without being notified.</summary>
public sealed class MachineSleep
{
    private const int ShortSeconds = 60;

    /// <summary>
    /// The time up to which sleep has been compensated for, on a clock that continues while the machine sleeps. <see cref="MatchClock"/> updates it
    /// every second.
    /// </summary>
    public double LookedOn { get; set; } = MachineTime.Seconds;

    /// <summary>The seconds since then.</summary>
    public double Passed => MachineTime.Seconds - LookedOn;

    /// <summary>True if the machine has just woken up and players haven't been given the lost time yet. Until then, nothing may expire.</summary>
    public bool IsToMakeUpFor => Passed > ShortSeconds;
}
