using Studio.Engine;

namespace Studio.Game;

/// <summary>A small pill with an icon and a short text, such as a remaining time or a score.</summary>
public sealed class Chip : Component
{
    public Picture Icon = null!;
    public TextLabel Label = null!;

    public string Text { get => Label.Text; set => Label.Text = value; }
}
