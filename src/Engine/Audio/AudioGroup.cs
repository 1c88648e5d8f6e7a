namespace Studio.Engine;

/// <summary>Sounds that get louder, softer and silent together.</summary>
public sealed class AudioGroup
{
    /// <summary>From 0 to 1; takes effect on what is playing, too.</summary>
    public float Volume { get; set; } = 1;

    public bool IsMuted { get; set; }

    internal float Gain => IsMuted ? 0 : Volume;
}
