namespace Studio.Engine;

/// <summary>A painted surface: panel, card, pill, button face.</summary>
public sealed class Panel : Graphic
{
    [TemplateField] private SurfaceStyle _style = new();
    [TemplateField] private float _fill = 1;
    private float _pressed;
    private bool _isLit;
    private SurfacePainter? _painter;

    public SurfaceStyle Style { get => _style; set => Change(ref _style, value); }

    /// <summary>How far the face is pressed down, from 0 to 1.</summary>
    public float Pressed { get => _pressed; set => Change(ref _pressed, value); }

    /// <summary>Lightens the face, as under a mouse.</summary>
    public bool IsLit { get => _isLit; set => Change(ref _isLit, value); }

    /// <summary>The part of the width that is there, from the left: the filled part of a bar.</summary>
    public float Fill { get => _fill; set => Change(ref _fill, Math.Clamp(value, 0, 1)); }

    protected internal override float Overhang => _style.Overhang;

    protected internal override void Draw(in DrawContext context)
    {
        var size = context.Size;
        if (_fill < 1)
        {
            if (_fill <= 0)
            {
                return;
            }

            // A bar keeps its round ends however little it holds.
            size.Width = MathF.Max(size.Width * _fill, MathF.Min(size.Height, _style.Radius * 2));
        }

        if (size.Width <= 0 || size.Height <= 0)
        {
            return;
        }

        if (_painter is null || !_painter.Fits(_style, size))
        {
            _painter?.Dispose();
            _painter = new SurfacePainter(_style, size);
        }

        _painter.Paint(context.Canvas, _pressed, context.Alpha * Alpha, _isLit);
    }

    protected internal override void OnDestroy() => _painter?.Dispose();
}
