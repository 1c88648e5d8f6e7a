namespace Studio.Game;

/// <summary>How a pool hides the copies that wait in it.</summary>
public enum PoolBehaviour
{
    /// <summary>Switches them off.</summary>
    SceneObject,

    /// <summary>Makes them invisible and leaves them running.</summary>
    CanvasGroup,
}
