namespace Studio.Game;

/// <summary>Where a player stands on the journey of duels.</summary>
public enum DuelJourneyPhase
{
    /// <summary>No journey runs, or the services can't be reached.</summary>
    None,

    /// <summary>The next duel can begin.</summary>
    Ready,

    /// <summary>A duel has begun, or is over and waits to be seen.</summary>
    Running,
    OutOfLives,

    /// <summary>The boss is beaten, and the prize waits.</summary>
    Won,

    /// <summary>The prize is paid.</summary>
    Claimed,

    /// <summary>The boss has left, or is still to come.</summary>
    Over,
}
