using SkiaSharp;

namespace Studio.Engine;

/// <summary>A component that draws something in its object's rect.</summary>
public abstract class Graphic : Component
{
    private static readonly Action<SceneObject> Redrawn = static node => node.MarkChanged();

    private static readonly Action<SceneObject> Resized = static node =>
    {
        node.MarkChanged();
        node.MarkLayoutChanged();
    };

    /// <summary>Tints the graphic; its alpha fades it.</summary>
    [field: TemplateField] public SKColor Color { get; set => Change(ref field, value); } = SKColors.White;

    public float Alpha
    {
        get => Color.Alpha / 255f;
        set => Color = Color.WithAlpha((byte)Math.Clamp(MathF.Round(value * 255), 0, 255));
    }

    /// <summary>Whether the graphic receives touches. Otherwise they pass through to what is behind it.</summary>
    [field: TemplateField] public bool IsTouchable { get; set; } = true;

    /// <summary>Draws the graphic. Called only when something has changed.</summary>
    protected internal abstract void Draw(in DrawContext context);

    /// <summary>How far the graphic extends beyond its rect (shadows, outlines).</summary>
    protected internal virtual float Overhang => 0;

    /// <summary>Whether the rect follows the content if the layout gives no size, as with text.</summary>
    protected internal virtual bool SizesToContent => false;

    /// <summary>Returns the preferred size, within a width if one is given. Null if any size will do.</summary>
    protected internal virtual SKSize? PreferredSize(float maxWidth) => null;

    /// <summary>Sets a field that affects the look, and requests a redraw.</summary>
    protected void Change<T>(ref T field, T value, bool changesSize = false) => Set(ref field, value, changesSize ? Resized : Redrawn);
}
