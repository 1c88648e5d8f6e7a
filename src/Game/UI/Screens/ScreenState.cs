namespace Studio.Game;

/// <summary>The state of a screen's transition.</summary>
public enum ScreenState
{
    Showing,
    Shown,
    Hidding,
    Hidden,
}
