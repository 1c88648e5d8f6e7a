/*
 * Only holds references to the tutorial layer's objects, which UIBindings exposes through its FTUE
 * field; nothing here assigns them, so the single references are null until set from outside.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>The layer on which tutorials highlight parts of the screen.</summary>
public sealed class FTUEUIBindings : Component
{
    public SceneObject HighlightStage = null!;
    public SceneObject ClickCatch = null!;
    public Label FTUEDebugText = null!;
    public SceneObject HighlightContainer = null!;
    public SceneObject SpotlightStage = null!;
    public RectTransform SpotlightRect = null!;
    public Graphic SpotlightImage = null!;
    public RectTransform[] SpotlightTopBottom = [];
    public Graphic[] SpotlightEdgeImages = [];

    public SceneObject BaseCanvas => SceneObject;
}
