using Studio.Engine;

namespace Studio.Game;

/// <summary>A screen that a game scene can show, made when it is first needed.</summary>
public sealed class ScreenViewInfo : ITemplateRecord
{
    /// <summary>The screen's name within its scene.</summary>
    public string Id = "";

    /// <summary>The screen, once there is one.</summary>
    public ScreenView? ScreenView;

    /// <summary>The layout from which it is made.</summary>
    public string AssetPath = "";

    /// <summary>The object that holds the screen; the scene itself when none is named.</summary>
    public RectTransform? Container;
}
