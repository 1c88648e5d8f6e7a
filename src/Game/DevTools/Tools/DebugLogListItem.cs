using SkiaSharp;
using Studio.Engine;

namespace Studio.Game;

/// <summary>One line of the log.</summary>
public sealed class DebugLogListItem : Component
{
    public TextLabel Text = null!;
    public SKColor LogBkgColor1 = SKColors.White;
    public SKColor LogBkgColor2 = new(221, 230, 255);

    public Panel Image => field ??= GetComponent<Panel>()!;

    public void Setup(string line, int index)
    {
        Text.Text = line;
        Image.Color = index % 2 == 0 ? LogBkgColor1 : LogBkgColor2;
    }
}
