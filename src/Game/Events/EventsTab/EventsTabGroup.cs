namespace Studio.Game;

/// <summary>The sections of the events tab, in the order in which they are shown.</summary>
public enum EventsTabGroup
{
    Running,
    Coming,
    Over,
}
