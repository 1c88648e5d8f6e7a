namespace Studio.Game;

/// <summary>How the pixels of a resized picture come about.</summary>
public enum ImageFilterMode
{
    /// <summary>Takes each pixel from the nearest one.</summary>
    Nearest,

    /// <summary>Mixes each pixel from the four around it.</summary>
    Biliner,

    /// <summary>Mixes each pixel from all that fall together in it.</summary>
    Average,
}
