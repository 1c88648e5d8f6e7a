namespace Studio.Game;

/// <summary>A row of the events tab: an event or a header.</summary>
public sealed class EventsTabCellData : CarouselScrollerItemData
{
    /// <summary>The layout of the row, for events.</summary>
    public string Row { get; init; } = "";

    /// <summary>Whether the event is running.</summary>
    public bool IsActive { get; init; }

    /// <summary>Null for events.</summary>
    public string? HeaderText { get; init; }
}
