using System.Globalization;
using SkiaSharp;

namespace Studio.Engine;

/// <summary>Colours written as #RRGGBB or #RRGGBBAA, as on the web.</summary>
public static class HexColor
{
    /// <summary>Reads colours from settings and external content, which may lack the "#" or have one digit per channel.</summary>
    public static bool TryRead(string? text, out SKColor color)
    {
        bool isWhole = Read(text ?? "") is not null;
        color = isWhole ? Read(text!)!.Value : default;
        return isWhole || SKColor.TryParse(text, out color);
    }

    public static SKColor? Read(string text) =>
        text.Length is not (7 or 9) || text[0] != '#' || !uint.TryParse(text.AsSpan(1), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out uint value) ? null
        : text.Length == 7 ? new SKColor(value | 0xFF000000)
        : new SKColor((value >> 8) | (value << 24));
}
