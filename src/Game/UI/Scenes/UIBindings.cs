/*
 * Holds the layers that UIManager reaches through SceneBindings.UI, and contains no logic.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>The layers of the interface, in drawing order.</summary>
public sealed class UIBindings : Component
{
    public SceneObject BackgroundCanvas = null!;
    /// <summary>
    /// UIManager.BlurAll moves this layer and the next three under BackgroundCanvas; UnBlurAll puts
    /// them back.
    /// </summary>
    public SceneObject SceneCanvas = null!;
    public SceneObject FeatureBarCanvas = null!;
    public SceneObject HUDCanvas = null!;
    public SceneObject DialogCanvas = null!;
    public FTUEUIBindings FTUE = null!;
    public SceneObject SystemCanvas = null!;
    public SceneObject AdBarCanvas = null!;

    public SceneObject Root => SceneObject;
}
