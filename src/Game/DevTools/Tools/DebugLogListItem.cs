/*
 * Fills a row of the log list. The background depends on the index of the line and not on the row,
 * so a line keeps its colour when the list reuses rows for other lines.
 */
using SkiaSharp;
using Studio.Engine;

namespace Studio.Game;

/// <summary>A line of the log.</summary>
public sealed class DebugLogListItem : Component
{
    /// <summary>The alternating background colours of the lines.</summary>
    private static readonly SurfaceStyle[] _backgrounds = [MakeBackground(SKColors.White), MakeBackground(new(221, 230, 255))];

    public TextLabel Text = null!;

    public Panel Image => field ??= GetComponent<Panel>()!;

    public void Setup(string line, int index)
    {
        Text.Text = line;
        Image.Style = _backgrounds[index % 2];
    }

    private static SurfaceStyle MakeBackground(SKColor color) => new() { Radius = 12, Face = [color] };
}
