namespace Studio.Game;

/// <summary>How the pixels of a resized picture come about.</summary>
public enum ImageFilterMode
{
    /// <summary>From the nearest one.</summary>
    Nearest,

    /// <summary>From the four around.</summary>
    Biliner,

    /// <summary>From all that fall together.</summary>
    Average,
}
