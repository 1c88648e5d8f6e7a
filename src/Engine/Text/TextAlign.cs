namespace Studio.Engine;

/// <summary>Where lines stand in their box.</summary>
public enum TextAlign
{
    Center,
    Left,
    Right,

    /// <summary>Lines begin at the side where the text begins: the right one for Hebrew and Arabic.</summary>
    Start,
}
