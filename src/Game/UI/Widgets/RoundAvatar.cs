using Studio.Engine;

namespace Studio.Game;

/// <summary>A player's face in a round frame.</summary>
public sealed class RoundAvatar : Component
{
    public Picture Face = null!;

    /// <summary>Where a face that has to be loaded goes.</summary>
    public SceneObject Inside = null!;
}
