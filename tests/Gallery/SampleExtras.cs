namespace Studio.Gallery;

/// <summary>Conditions that make a scene harder to lay out.</summary>
[Flags]
public enum SampleExtras
{
    None,

    /// <summary>Shows a banner advert below the game, on screens that have one.</summary>
    Advert,

    /// <summary>Gives the player a long name, and more than a million of every resource.</summary>
    Riches,
}
