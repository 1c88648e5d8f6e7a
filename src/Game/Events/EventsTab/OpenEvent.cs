namespace Studio.Game;

/// <summary>An event that the player can open. Describes its cards, its row in the events tab, and whether the tab shows a dot for it.</summary>
/// <param name="Card">The event's card on the home screen.</param>
/// <param name="Row">The layout of the event's row in the events tab.</param>
/// <param name="Group">The event's section in the events tab.</param>
public sealed record OpenEvent(CarouselItemType Card, string Row, EventsTabGroup Group = EventsTabGroup.Running)
{
    /// <summary>True if the next match is free or a prize is pending.</summary>
    public bool IsFree { get; init; }

    /// <summary>Returns the event's leaderboard, which is shown if the event is the only one in the tab. Null if it has none.</summary>
    public Func<EventBoard?>? FindBoard { get; init; }

    /// <summary>Sorts the event before the others in its section.</summary>
    public bool IsFirst { get; init; }

    /// <summary>The layout of a smaller card above the matches on the home screen. Null if there is none.</summary>
    public string? CardAboveMatches { get; init; }

    /// <summary>Replaces that card if it is the only one in the row.</summary>
    public string? WideCardAboveMatches { get; init; }
}
