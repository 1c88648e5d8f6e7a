namespace Studio.Game;

/// <summary>Under which header an event stands in the events' tab, in their order.</summary>
public enum EventsTabGroup
{
    Running,
    Coming,
    Over,
}
