namespace Studio.Engine;

/// <summary>Sounds that get louder, softer and silent together.</summary>
public sealed class AudioGroup
{
    /// <summary>The volume of the group's sounds from 0 to 1, also of those that are playing.</summary>
    public float Volume { get; set; } = 1;

    public bool IsMuted { get; set; }

    internal float Gain => IsMuted ? 0 : Volume;
}
