namespace Studio.Engine;

/// <summary>A named piece of animation for an object and its parts.</summary>
public sealed record Clip(string Name, float Length, IReadOnlyList<ClipTrack> Tracks, IReadOnlyList<ClipEvent> Events)
{
    /// <summary>Plays again and again until another clip takes its place.</summary>
    public bool Loops { get; init; }

    /// <summary>The clip that follows when this one has ended.</summary>
    public string? Next { get; init; }

    /// <summary>The length in whole milliseconds, for those who wait by the clock.</summary>
    public int Milliseconds => (int)(Length * 1000.0 + 1e-3);
}
