namespace Studio.Game;

/// <summary>What an event that has ended has for the player.</summary>
public sealed record EventPrize
{
    public required EventInstance Event { get; init; }

    /// <summary>Settles the event, and gives what the player gets for it. It enqueues commands, and waits for no service.</summary>
    public required Func<Task<IReadOnlyList<Grant>>> Collect { get; init; }

    /// <summary>How the prize is shown; null where nothing is won: the event is then settled without a word.</summary>
    public PaidPrize? Shown { get; init; }

    /// <summary>How the event has ended, which the player reads before; null where the prize says enough.</summary>
    public EventOverDialogParameters? Ending { get; init; }

    public bool IsWorthTelling => Shown is not null || Ending is not null;
}
