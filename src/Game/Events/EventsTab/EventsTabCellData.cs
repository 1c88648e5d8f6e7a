namespace Studio.Game;

/// <summary>A line of the events' tab: an event by its <see cref="CarouselItemType"/>, or a header.</summary>
public sealed class EventsTabCellData : CarouselScrollerItemData
{
    /// <summary>It runs; else it is over, and a prize waits.</summary>
    public bool IsActive { get; init; }

    /// <summary>Null for an event.</summary>
    public string? HeaderText { get; init; }
}
