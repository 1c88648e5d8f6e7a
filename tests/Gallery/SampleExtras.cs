namespace Studio.Gallery;

/// <summary>What makes a scene harder to lay out than usual.</summary>
[Flags]
public enum SampleExtras
{
    None,

    /// <summary>An advert stands below the game, where the screen leaves it room.</summary>
    Advert,

    /// <summary>The player has a long name, and more than a million of everything.</summary>
    Riches,
}
