namespace Studio.Game;

/// <summary>Prizes of one feature's events, whatever there is to show with them.</summary>
public interface IEventPrizes
{
    /// <summary>The number of prizes that wait for the player.</summary>
    int Count { get; }

    /// <summary>How many of them are from events that have ended: more than one are told together.</summary>
    int Ended { get; }

    /// <summary>Pays what events have won that have ended, and notes that the player is still to see it.</summary>
    Task PayEnded();

    /// <summary>Asks how the events have ended. Who asks meanwhile waits for the same answer.</summary>
    Task Look();

    /// <summary>Hands out all that waits, one after another. It ends when the player has seen it, or is gone.</summary>
    /// <param name="isPlayerHere">The player can be spoken to. It is asked before each prize.</param>
    Task HandOut(Func<bool> isPlayerHere);
}
