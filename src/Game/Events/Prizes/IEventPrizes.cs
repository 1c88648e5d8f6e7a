namespace Studio.Game;

/// <summary>The pending prizes of one feature's events.</summary>
public interface IEventPrizes
{
    /// <summary>The number of pending prizes.</summary>
    int Count { get; }

    /// <summary>How many of them are from events that have ended. If there are several, they are shown together.</summary>
    int Ended { get; }

    /// <summary>Grants the prizes of events that have ended, and stores that the player must still see them.</summary>
    Task PayEnded();

    /// <summary>Requests the results of events. Concurrent calls share the same request.</summary>
    Task Look();

    /// <summary>Hands out all pending prizes, one after another. Completes when the player has seen them or is no longer available.</summary>
    /// <param name="isPlayerHere">Returns whether dialogs can be shown to the player. Called before each prize.</param>
    Task HandOut(Func<bool> isPlayerHere);
}
