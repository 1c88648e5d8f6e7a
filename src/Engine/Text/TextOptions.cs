namespace Studio.Engine;

/// <summary>How a text fills its box.</summary>
public sealed record TextOptions
{
    public static TextOptions Default { get; } = new();

    public TextAlign Align { get; init; }

    public VerticalAlign VerticalAlign { get; init; }

    public TextDirection Direction { get; init; }

    /// <summary>Breaks lines at the box's width. Otherwise only at line feeds.</summary>
    public bool Wraps { get; init; } = true;

    /// <summary>Shrinks a text that doesn't fit its box down to half its size, then cuts it with an ellipsis. If false, the text overflows.</summary>
    public bool Shrinks { get; init; } = true;

    /// <summary>The minimum font size for a text that doesn't fit. 0 stands for half its size.</summary>
    public float MinSize { get; init; }

    /// <summary>The font size of a text with a <see cref="MinSize"/> if there is enough space. 0 stands for the style's size.</summary>
    public float MaxSize { get; init; }

    /// <summary>The maximum number of lines. 0 is no limit.</summary>
    public int MaxLines { get; init; }

    /// <summary>Cuts a text that is too long for its box with an ellipsis instead of shrinking it.</summary>
    public bool Ellipsis { get; init; }

    /// <summary>Gives all digits the same width, so that a changing number doesn't jitter.</summary>
    public bool EvenDigits { get; init; }

    /// <summary>Shows tags literally, for text that players type.</summary>
    public bool IsPlain { get; init; }
}
