namespace Studio.Game;

/// <summary>The player's phase in a duel journey.</summary>
public enum DuelJourneyPhase
{
    /// <summary>There is no journey, or the services can't be reached.</summary>
    None,

    /// <summary>The next duel can be started.</summary>
    Ready,

    /// <summary>A duel has been started, and the player hasn't seen its end yet.</summary>
    Running,
    OutOfLives,

    /// <summary>The boss has been defeated, and the prize can be claimed.</summary>
    Won,

    /// <summary>The prize has been claimed.</summary>
    Claimed,

    /// <summary>The journey has ended, or hasn't started yet.</summary>
    Over,
}
