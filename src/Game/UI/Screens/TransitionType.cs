namespace Studio.Game;

/// <summary>The animation with which one screen replaces another.</summary>
public enum TransitionType
{
    Swipe,
    Fade,
}
