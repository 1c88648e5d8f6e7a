namespace Studio.Game;

/// <summary>How pixels are interpolated when a picture is resized.</summary>
public enum ImageFilterMode
{
    /// <summary>Uses the nearest source pixel.</summary>
    Nearest,

    /// <summary>Blends the four surrounding source pixels.</summary>
    Biliner,

    /// <summary>Averages all source pixels that a target pixel covers.</summary>
    Average,
}
