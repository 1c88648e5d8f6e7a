namespace Studio.Engine;

/// <summary>The direction of a paragraph.</summary>
public enum TextDirection
{
    /// <summary>The first letter decides the direction.</summary>
    Auto,
    LeftToRight,
    RightToLeft,
}
