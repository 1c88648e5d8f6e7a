namespace Studio.Engine;

/// <summary>Sounds with a common volume.</summary>
public sealed class AudioGroup
{
    /// <summary>The group's volume from 0 to 1. It also applies to sounds that are already playing.</summary>
    public float Volume { get; set; } = 1;

    public bool IsMuted { get; set; }

    internal float Gain => IsMuted ? 0 : Volume;
}
