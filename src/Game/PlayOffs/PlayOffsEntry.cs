namespace Studio.Game;

/// <summary>The result of an attempt to enter the play-offs.</summary>
public enum PlayOffsEntry
{
    Entered,
    TooExpensive,
    NobodyThere,
}
