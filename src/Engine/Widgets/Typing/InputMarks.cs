/*
 * Paints the rectangles that InputField.ShowMarks computes from the label: first the translucent
 * selection, then the caret as a solid bar over it. InputField.Update switches the caret on and
 * off to make it blink, without computing the rectangles again.
 */
using SkiaSharp;

namespace Studio.Engine;

/// <summary>Draws the selection and the caret of an input field, below its text.</summary>
public sealed class InputMarks : Graphic
{
    private const float CaretWidth = 5;
    private IReadOnlyList<SKRect> _areas = [];
    private SKRect _caret;
    private bool _isCaretShown;

    public InputMarks() => IsTouchable = false;

    /// <summary>The areas of the selected letters.</summary>
    public IReadOnlyList<SKRect> Areas { get => _areas; set => Change(ref _areas, value); }

    /// <summary>The caret's position. Its width is ignored.</summary>
    public SKRect Caret { get => _caret; set => Change(ref _caret, value); }

    public bool IsCaretShown { get => _isCaretShown; set => Change(ref _isCaretShown, value); }

    /// <summary>
    /// The caret is centred on its position, so at the edge of the rect half of its width is
    /// painted outside.
    /// </summary>
    protected internal override float Overhang => CaretWidth;

    protected internal override void Draw(in DrawContext context)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = Color.WithAlpha((byte)(70 * context.Alpha)) };
        foreach (var area in _areas)
        {
            context.Canvas.DrawRoundRect(area, 6, 6, paint);
        }

        if (_isCaretShown)
        {
            paint.Color = Color.WithAlpha((byte)(255 * context.Alpha));
            // Shortens the caret at both ends: a height of 50 loses 4 at the top and 4 at the
            // bottom.
            float inset = _caret.Height * 0.08f;
            context.Canvas.DrawRoundRect(new SKRect(_caret.Left - CaretWidth / 2, _caret.Top + inset, _caret.Left + CaretWidth / 2, _caret.Bottom - inset), CaretWidth / 2, CaretWidth / 2, paint);
        }
    }
}
