using SkiaSharp;
using Studio.Engine;

namespace Studio.Desktop;

/// <summary>Stands in for the first screen: a button that darkens while it is pressed and changes colour at each click.</summary>
internal sealed class PressableBox : Graphic, IPointerDown, IPointerUp, IPointerClick
{
    private readonly SKColor[] _colors = [new(0xFF, 0xA3, 0x1A), new(0x35, 0xB8, 0x25), new(0x3A, 0x78, 0xF5)];
    private int _clicks;
    private bool _isPressed;

    public void OnPointerDown(PointerEvent e) => Change(ref _isPressed, true);

    public void OnPointerUp(PointerEvent e) => Change(ref _isPressed, false);

    public void OnPointerClick(PointerEvent e) => Change(ref _clicks, _clicks + 1);

    protected override void Draw(in DrawContext context)
    {
        using var paint = new SKPaint { Color = _colors[_clicks % _colors.Length], IsAntialias = true };
        var face = context.Rect;
        face.Offset(0, _isPressed ? 16 : 0);
        context.Canvas.DrawRoundRect(face, 68, 68, paint);
    }
}
