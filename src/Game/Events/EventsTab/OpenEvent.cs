namespace Studio.Game;

/// <summary>An event that the player can open, wherever it shows: its card, its row in the events' tab, and the tab's dot tell of it.</summary>
public sealed record OpenEvent(CarouselItemType Type, EventsTabGroup Group = EventsTabGroup.Running)
{
    /// <summary>The next match there costs nothing, or a prize waits.</summary>
    public bool IsFree { get; init; }

    /// <summary>It stands before the others in its group.</summary>
    public bool IsFirst { get; init; }

    /// <summary>It waits for the player above the matches at home, where it has a smaller card.</summary>
    public bool IsAboveMatches { get; init; }
}
