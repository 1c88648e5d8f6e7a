using Studio.Engine;

namespace Studio.Backend;

/// <summary>Tells when the machine has slept, which stops the services without a word.</summary>
public sealed class MachineSleep
{
    private const int ShortSeconds = 60;

    /// <summary>Until when all sleep is made up for, by a clock that goes on while the machine sleeps. <see cref="MatchClock"/> moves it on each second.</summary>
    public double LookedOn { get; set; } = MachineTime.Seconds;

    /// <summary>The seconds since then.</summary>
    public double Passed => MachineTime.Seconds - LookedOn;

    /// <summary>The machine has just woken up, and nobody has been given the time yet for which it slept: nothing may end before that.</summary>
    public bool IsToMakeUpFor => Passed > ShortSeconds;
}
