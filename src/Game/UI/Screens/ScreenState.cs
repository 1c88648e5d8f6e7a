namespace Studio.Game;

/// <summary>Where a screen is on its way in and out.</summary>
public enum ScreenState
{
    Showing,
    Shown,
    Hidding,
    Hidden,
}
