namespace Studio.Engine;

/// <summary>How a text fills its box.</summary>
public sealed record TextOptions
{
    public static TextOptions Default { get; } = new();

    public TextAlign Align { get; init; }

    public VerticalAlign VerticalAlign { get; init; }

    public TextDirection Direction { get; init; }

    /// <summary>Breaks lines at the box's width; else only line feeds do.</summary>
    public bool Wraps { get; init; } = true;

    /// <summary>
    /// A text that does not fit its box gets smaller, down to half its size, and then ends with three dots. Off, it stands over.
    /// </summary>
    public bool Shrinks { get; init; } = true;

    /// <summary>The smallest size to which a text that does not fit shrinks; 0 for half its size.</summary>
    public float MinSize { get; init; }

    /// <summary>The size that a text with a <see cref="MinSize"/> has when there is room; 0 takes the style's.</summary>
    public float MaxSize { get; init; }

    /// <summary>The number of lines that may show; 0 is no limit.</summary>
    public int MaxLines { get; init; }

    /// <summary>Ends a text that is too long for its box with three dots instead of making it smaller.</summary>
    public bool Ellipsis { get; init; }

    /// <summary>Gives all digits the same room, so that a number that changes stands still.</summary>
    public bool EvenDigits { get; init; }

    /// <summary>Shows tags as they are written, as for what players type.</summary>
    public bool IsPlain { get; init; }
}
