namespace Studio.Game;

/// <summary>How often the player has entered a score event.</summary>
public interface IScoreEventState
{
    long EventId { get; set; }

    /// <summary>The number of all entries, whatever they cost.</summary>
    int NumTries { get; set; }

    /// <summary>The entries for a video.</summary>
    int NumRv { get; set; }
}
