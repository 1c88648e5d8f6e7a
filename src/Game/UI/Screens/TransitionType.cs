namespace Studio.Game;

/// <summary>How one screen takes the place of another.</summary>
public enum TransitionType
{
    Swipe,
    Fade,
}
