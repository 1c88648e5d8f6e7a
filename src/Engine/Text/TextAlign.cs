namespace Studio.Engine;

/// <summary>The horizontal alignment of lines in their box.</summary>
public enum TextAlign
{
    Center,
    Left,
    Right,

    /// <summary>Lines are aligned with the side where the text starts: the right one for Hebrew and Arabic.</summary>
    Start,
}
