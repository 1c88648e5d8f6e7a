namespace Studio.Game;

/// <summary>An event that the player can open, wherever it shows: its cards, its row in the events' tab, and the tab's dot tell of it.</summary>
/// <param name="Card">Its card on the home screen.</param>
/// <param name="Row">The layout of its row in the events' tab.</param>
/// <param name="Group">Where it stands there.</param>
public sealed record OpenEvent(CarouselItemType Card, string Row, EventsTabGroup Group = EventsTabGroup.Running)
{
    /// <summary>The next match there costs nothing, or a prize waits.</summary>
    public bool IsFree { get; init; }

    /// <summary>Its table, for when the event has the tab to itself; null for one without.</summary>
    public Func<EventBoard?>? FindBoard { get; init; }

    /// <summary>It stands before the others in its group.</summary>
    public bool IsFirst { get; init; }

    /// <summary>The layout of a smaller card that waits for the player above the matches at home; null for none.</summary>
    public string? CardAboveMatches { get; init; }

    /// <summary>What stands there in place of it when no other event shares the row.</summary>
    public string? WideCardAboveMatches { get; init; }
}
