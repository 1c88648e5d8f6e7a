namespace Studio.Game;

/// <summary>Something with work to do every so often; see <see cref="UpdateManager"/>.</summary>
public interface IUpdateable
{
    void Update();

    /// <summary>The period. It is read anew each frame, so it may change with the object's state.</summary>
    float UpdateFrequencySeconds { get; }
}
