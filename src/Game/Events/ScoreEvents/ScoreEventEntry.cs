namespace Studio.Game;

/// <summary>What a match of a score event takes. The states of its button have the same names.</summary>
public enum ScoreEventEntry
{
    /// <summary>Nothing: the player has begun it already.</summary>
    Running,
    Free,
    Video,
    Tickets,

    /// <summary>Nothing more: a match that begins now would end too late to count.</summary>
    Late,
}
