using Studio.Engine;

namespace Studio.Backend;

/// <summary>Tells whoever looks each second when the machine has slept, which stops the services without a word.</summary>
public sealed class MachineSleep
{
    /// <summary>The time of the last look, by a clock that goes on while the machine sleeps.</summary>
    public double LookedOn { get; set; } = MachineTime.Seconds;

    /// <summary>Gives the seconds since the last look.</summary>
    public double Look()
    {
        double seconds = MachineTime.Seconds - LookedOn;
        LookedOn += seconds;
        return seconds;
    }
}
