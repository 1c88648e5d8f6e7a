namespace Studio.Game;

/// <summary>Prizes of events that have ended, whatever there is to show with them.</summary>
public interface IEventPrizes
{
    /// <summary>So many wait for the player.</summary>
    int Count { get; }

    /// <summary>Asks how the events have ended. Who asks meanwhile waits for the same answer.</summary>
    Task Look();

    /// <summary>Hands out all that waits. It ends when the player has seen it.</summary>
    Task HandOut();
}
