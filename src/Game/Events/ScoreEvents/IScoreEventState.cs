namespace Studio.Game;

/// <summary>How often the player has entered a score event.</summary>
public interface IScoreEventState
{
    long EventId { get; set; }

    /// <summary>All entries, whatever they cost.</summary>
    int NumTries { get; set; }

    /// <summary>Those for a video.</summary>
    int NumRv { get; set; }
}
