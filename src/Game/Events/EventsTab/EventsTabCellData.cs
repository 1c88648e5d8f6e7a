namespace Studio.Game;

/// <summary>A line of the events' tab: an event, or a header.</summary>
public sealed class EventsTabCellData : CarouselScrollerItemData
{
    /// <summary>The layout of an event's row.</summary>
    public string Row { get; init; } = "";

    /// <summary>The event runs now.</summary>
    public bool IsActive { get; init; }

    /// <summary>Null for an event.</summary>
    public string? HeaderText { get; init; }
}
