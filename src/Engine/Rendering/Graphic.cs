using SkiaSharp;

namespace Studio.Engine;

/// <summary>A component that shows something in its object's rect.</summary>
public abstract class Graphic : Component
{
    [TemplateField] private SKColor _color = SKColors.White;
    [TemplateField] private bool _isTouchable;

    protected Graphic() => _isTouchable = true;

    /// <summary>Tints the graphic; its alpha fades it.</summary>
    public SKColor Color { get => _color; set => Change(ref _color, value); }

    public float Alpha
    {
        get => _color.Alpha / 255f;
        set => Color = _color.WithAlpha((byte)Math.Clamp(MathF.Round(value * 255), 0, 255));
    }

    /// <summary>Whether touches stop here; else they pass through to what lies behind.</summary>
    public bool IsTouchable { get => _isTouchable; set => _isTouchable = value; }

    /// <summary>Draws the graphic; called only when something changed.</summary>
    protected internal abstract void Draw(in DrawContext context);

    /// <summary>How far the graphic reaches beyond its rect (shadows, outlines).</summary>
    protected internal virtual float Overhang => 0;

    /// <summary>Whether the rect follows the content where a layout gives no size, as with text.</summary>
    protected internal virtual bool SizesToContent => false;

    /// <summary>The size the graphic would like to have, within a width where one is given; null when any size will do.</summary>
    protected internal virtual SKSize? PreferredSize(float maxWidth) => null;

    /// <summary>Sets a field that shows, and has it drawn anew.</summary>
    protected void Change<T>(ref T field, T value, bool changesSize = false)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
        {
            return;
        }

        field = value;
        if (OwnerOrNull is { } owner)
        {
            owner.MarkChanged();
            if (changesSize)
            {
                owner.MarkLayoutChanged();
            }
        }
    }
}
