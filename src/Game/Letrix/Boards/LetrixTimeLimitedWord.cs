namespace Studio.Game;

/// <summary>A word that is replaced by the next one at a fixed time.</summary>
public sealed class LetrixTimeLimitedWord : LetrixActiveBoardWord
{
    public DateTime startTime { get; init; }

    public DateTime endTime { get; init; }
}
