namespace Studio.Engine;

/// <summary>A named animation for an object and its parts.</summary>
public sealed record Clip(string Name, float Length, IReadOnlyList<ClipTrack> Tracks, IReadOnlyList<ClipEvent> Events)
{
    /// <summary>Repeats until another clip is played.</summary>
    public bool Loops { get; init; }

    /// <summary>The clip to play when this one has ended.</summary>
    public string? Next { get; init; }

    /// <summary>The length in whole milliseconds, for code that waits by time.</summary>
    public int Milliseconds => (int)(Length * 1000.0 + 1e-3);
}
