namespace Studio.Game;

/// <summary>How a pool hides its unused copies.</summary>
public enum PoolBehaviour
{
    /// <summary>Deactivates them.</summary>
    SceneObject,

    /// <summary>Makes them invisible, but keeps them running.</summary>
    CanvasGroup,
}
