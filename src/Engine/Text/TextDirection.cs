namespace Studio.Engine;

/// <summary>Which way a paragraph runs.</summary>
public enum TextDirection
{
    /// <summary>As its first letter does.</summary>
    Auto,
    LeftToRight,
    RightToLeft,
}
