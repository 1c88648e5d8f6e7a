namespace Studio.Game;

/// <summary>What an event that has ended has for the player.</summary>
public sealed record EventPrize
{
    public required EventInstance Event { get; init; }

    /// <summary>Settles the event, and gives what the player gets for it. It enqueues commands, and waits for no service.</summary>
    public required Func<Task<IReadOnlyList<Grant>>> Collect { get; init; }

    /// <summary>How the prize is shown; null for an event that is settled without a word.</summary>
    public PaidPrize? Shown { get; init; }

    /// <summary>How the event has ended, which the player reads before; null where the prize says enough.</summary>
    public EventOverDialogParameters? Ending { get; init; }

    /// <summary>What a board of a day or a week has for a player who stands on it: who has won it, and the chest of his place, if that wins one.</summary>
    /// <param name="timed">The board's event.</param>
    /// <param name="type">What the chest is announced as.</param>
    /// <param name="name">What players call the board.</param>
    /// <param name="ending">How the board has ended.</param>
    /// <param name="collect">As <see cref="Collect"/>.</param>
    public static async Task<EventPrize> OfBoard(EventInstance timed, string type, string name, EventOverDialogParameters ending, Func<Task<IReadOnlyList<Grant>>> collect)
    {
        await EventOverDialog.Prepare(ending.Standings);
        return new()
        {
            Event = timed,
            Collect = collect,
            Shown = new()
            {
                EventId = timed.UniqueId,
                EventType = type,
                EventName = name,
                EventIcon = ending.Icon,
                Chest = ending.Prize?.ChestType ?? "",
                Rank = ending.Me.Rank + 1,
            },
            Ending = ending,
        };
    }
}
