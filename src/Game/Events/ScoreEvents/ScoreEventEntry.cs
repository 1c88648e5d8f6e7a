namespace Studio.Game;

/// <summary>What a match of a score event takes. The states of its button have the same names.</summary>
public enum ScoreEventEntry
{
    /// <summary>The player has begun a match, and goes on without paying.</summary>
    Running,
    Free,
    Video,
    Tickets,

    /// <summary>No more match can be played: it would end too late to count.</summary>
    Late,
}
