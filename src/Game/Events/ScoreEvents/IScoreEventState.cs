namespace Studio.Game;

/// <summary>The player's entries in a score event.</summary>
public interface IScoreEventState
{
    long EventId { get; set; }

    /// <summary>The total number of entries, however they were paid.</summary>
    int NumTries { get; set; }

    /// <summary>The number of entries paid with a video.</summary>
    int NumRv { get; set; }
}
