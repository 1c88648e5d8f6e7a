namespace Studio.Game;

/// <summary>A run with its progress and pot.</summary>
public sealed partial class PickPrizeState
{
    /// <summary>The random seed for everything that the run promises.</summary>
    public int Seed => unchecked((int)Id);

    /// <summary>Returns true if the run has ended and the next one isn't free yet.</summary>
    public bool IsResting(DateTime now) => Cooldown && now < CooldownTimestamp?.ToDateTime();
}
