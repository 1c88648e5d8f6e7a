/*
 * Collects the parts of an interpolated string passed to Logger.Info.
 */
using System.Runtime.CompilerServices;

namespace Studio.Game;

/// <summary>An interpolated text that is only built if the info level is enabled.</summary>
[InterpolatedStringHandler]
public ref struct InfoText
{
    private DefaultInterpolatedStringHandler _text;

    /// <summary>
    /// When isOn is false, the compiled call skips the appends, so the values in the braces aren't
    /// even evaluated.
    /// </summary>
    public InfoText(int literalLength, int formattedCount, Logger logger, out bool isOn)
    {
        isOn = logger.IsOn(LogLevel.Info);
        _text = isOn ? new DefaultInterpolatedStringHandler(literalLength, formattedCount) : default;
    }

    public void AppendLiteral(string value) => _text.AppendLiteral(value);

    public void AppendFormatted<T>(T value) => _text.AppendFormatted(value);

    public void AppendFormatted<T>(T value, string? format) => _text.AppendFormatted(value, format);

    /// <summary>
    /// Empties the buffer, so call it once; with the level off it returns empty text.
    /// </summary>
    public override string ToString() => _text.ToStringAndClear();
}
