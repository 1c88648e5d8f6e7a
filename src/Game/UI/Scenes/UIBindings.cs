using Studio.Engine;

namespace Studio.Game;

/// <summary>The layers of the interface, below each other as they are drawn. The root is the object of this component.</summary>
public sealed class UIBindings : Component
{
    public SceneObject BackgroundCanvas = null!;
    public SceneObject SceneCanvas = null!;
    public SceneObject FeatureBarCanvas = null!;
    public SceneObject HUDCanvas = null!;
    public SceneObject DialogCanvas = null!;
    public FTUEUIBindings FTUE = null!;
    public SceneObject SystemCanvas = null!;
    public SceneObject AdBarCanvas = null!;

    public SceneObject Root => SceneObject;
}
