namespace Studio.Engine;

/// <summary>The vertical alignment of a text in a box that is higher than it.</summary>
public enum VerticalAlign
{
    Middle,
    Top,
    Bottom,
}
