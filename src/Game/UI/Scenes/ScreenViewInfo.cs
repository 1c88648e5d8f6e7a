using Studio.Engine;

namespace Studio.Game;

/// <summary>A screen of a game scene, created when it is first needed.</summary>
public sealed class ScreenViewInfo : ITemplateRecord
{
    /// <summary>The screen's name within its scene.</summary>
    public string Id = "";

    /// <summary>The screen, or null before it has been created.</summary>
    public ScreenView? ScreenView;

    /// <summary>The screen's layout.</summary>
    public string AssetPath = "";

    /// <summary>The parent of the screen. Defaults to the scene.</summary>
    public RectTransform? Container;
}
