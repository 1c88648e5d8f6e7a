using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>One word of a board: the player's guesses, help and time.</summary>
public sealed partial class LetrixBoardWordState
{
    /// <summary>The time spent on the word, with the stretch that runs.</summary>
    public int GetPlayTimeMs(DateTime now) => IsTiming && LastStartTime is not null
        ? (int)Math.Clamp(PlayTimeMs + (now - LastStartTime.ToDateTime()).TotalMilliseconds, PlayTimeMs, int.MaxValue)
        : PlayTimeMs;

    /// <summary>Adds the stretch that runs, so that a crash after this moment doesn't take it away, and begins a new one.</summary>
    internal void KeepPlayTime(DateTime now)
    {
        PlayTimeMs = GetPlayTimeMs(now);
        LastStartTime = Timestamp.FromDateTime(now);
    }

    internal void StopTiming(DateTime now)
    {
        PlayTimeMs = GetPlayTimeMs(now);
        IsTiming = false;
    }
}
