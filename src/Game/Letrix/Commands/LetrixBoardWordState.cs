using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>The player's guesses, power-ups and time for one word of a board.</summary>
public sealed partial class LetrixBoardWordState
{
    /// <summary>Returns the time spent on the word, including the current session.</summary>
    public int GetPlayTimeMs(DateTime now) => IsTiming && LastStartTime is not null
        ? (int)Math.Clamp(PlayTimeMs + (now - LastStartTime.ToDateTime()).TotalMilliseconds, PlayTimeMs, int.MaxValue)
        : PlayTimeMs;

    /// <summary>Adds the time of the current session, so that a crash can't lose it, and starts a new one.</summary>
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
