namespace Studio.Game;

/// <summary>One run: how far the player has come, and what is in the pot.</summary>
public sealed partial class PickPrizeState
{
    /// <summary>The seed of all that the run promises.</summary>
    public int Seed => unchecked((int)Id);

    /// <summary>The run has ended, and the next one is not free yet.</summary>
    public bool IsResting(DateTime now) => Cooldown && now < CooldownTimestamp?.ToDateTime();
}
