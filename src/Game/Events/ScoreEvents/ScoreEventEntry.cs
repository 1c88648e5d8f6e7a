namespace Studio.Game;

/// <summary>How the player can start the next match of a score event. The states of the button have the same names.</summary>
public enum ScoreEventEntry
{
    /// <summary>There is an unfinished match, which can be continued without paying.</summary>
    Running,
    Free,
    Video,
    Tickets,

    /// <summary>It is too late for another match, since it would end after the event.</summary>
    Late,
}
