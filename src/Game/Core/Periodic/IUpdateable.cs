namespace Studio.Game;

/// <summary>An object with periodic work. See <see cref="UpdateManager"/>.</summary>
public interface IUpdateable
{
    void Update();

    /// <summary>The period in seconds. It is read every frame, so it may change with the object's state.</summary>
    float UpdateFrequencySeconds { get; }
}
