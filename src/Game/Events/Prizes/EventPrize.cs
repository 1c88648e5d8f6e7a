namespace Studio.Game;

/// <summary>The result of an event that has ended, with the player's prize if there is one.</summary>
public sealed record EventPrize
{
    public required EventInstance Event { get; init; }

    /// <summary>Settles the event and returns the granted rewards. Only enqueues commands, without waiting for a service.</summary>
    public required Func<Task<IReadOnlyList<Grant>>> Collect { get; init; }

    /// <summary>How the prize is shown. Null if the event is settled without telling the player.</summary>
    public PaidPrize? Shown { get; init; }

    /// <summary>The final standings, shown before the prize. Null if only the prize is shown.</summary>
    public EventOverDialogParameters? Ending { get; init; }

    /// <summary>
    /// Creates the result of a daily or weekly leaderboard for a player on it: the final standings, and a chest if the player's place has a prize.
    /// </summary>
    /// <param name="timed">The leaderboard's event.</param>
    /// <param name="type">The event type that the chest is announced with.</param>
    /// <param name="name">The display name of the leaderboard.</param>
    /// <param name="ending">The final standings.</param>
    /// <param name="collect">See <see cref="Collect"/>.</param>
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
