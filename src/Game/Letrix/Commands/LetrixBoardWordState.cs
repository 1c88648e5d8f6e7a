namespace Studio.Game;

/// <summary>One word of a board: the player's guesses, help and time.</summary>
public sealed partial class LetrixBoardWordState
{
    /// <summary>The time spent on the word, with the stretch that runs.</summary>
    public int GetPlayTimeMs(DateTime now) =>
        IsTiming && LastStartTime is not null ? PlayTimeMs + Math.Max(0, (int)(now - LastStartTime.ToDateTime()).TotalMilliseconds) : PlayTimeMs;

    internal void StopTiming(DateTime now)
    {
        PlayTimeMs = GetPlayTimeMs(now);
        IsTiming = false;
    }
}
