namespace Studio.Game;

/// <summary>One run: how far the player has come, and what is in the pot.</summary>
public sealed partial class PickPrizeState
{
    /// <summary>By so much the clock may go back when the game starts anew.</summary>
    private static readonly TimeSpan _clockError = TimeSpan.FromMinutes(1);

    /// <summary>The seed of all that the run promises.</summary>
    public int Seed => unchecked((int)Id);

    /// <summary>The run has ended, and the next one is not free yet. An end that lies further off than a whole rest was set while a clock went wrong.</summary>
    public bool IsResting(DateTime now, int restSeconds) =>
        Cooldown && CooldownTimestamp?.ToDateTime() is { } end && now < end && end <= now.AddSeconds(restSeconds) + _clockError;
}
