namespace Studio.Engine;

/// <summary>Which way a paragraph runs.</summary>
public enum TextDirection
{
    /// <summary>The text runs as its first letter does.</summary>
    Auto,
    LeftToRight,
    RightToLeft,
}
