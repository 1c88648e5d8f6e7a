namespace Studio.Game;

/// <summary>What has become of an entry to the play-offs.</summary>
public enum PlayOffsEntry
{
    Entered,
    TooExpensive,
    NobodyThere,
}
