namespace Studio.Engine;

/// <summary>Where a text stands in a box that is higher than it.</summary>
public enum VerticalAlign
{
    Middle,
    Top,
    Bottom,
}
