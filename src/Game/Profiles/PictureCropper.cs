using System.Numerics;
using SkiaSharp;
using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows a square part of a picture, which the player can move and zoom.</summary>
public sealed class PictureCropper : Component, IDrag, IPointerScroll
{
    private const float MostZoom = 5;
    private const float WheelStep = 0.15f;

    public Picture Shown = null!;

    private Vector2 _middle;
    private float _zoom = 1;

    /// <summary>Raised for each change of the zoom, by the player or by code.</summary>
    public event Action<float>? Zoomed;

    /// <summary>At 1, the largest possible square is visible.</summary>
    public float Zoom
    {
        get => _zoom;
        set
        {
            _zoom = Math.Clamp(value, 1, MostZoom);
            Render();
            Zoomed?.Invoke(_zoom);
        }
    }

    private Sprite Picture => Shown.Sprite!;

    /// <summary>The side length of the visible part, in pixels.</summary>
    private float Side => Math.Min(Picture.Width, Picture.Height) / _zoom;

    public void Show(Sprite picture)
    {
        Shown.Sprite = picture;
        _middle = new Vector2(picture.Width, picture.Height) / 2;
        Zoom = 1;
    }

    /// <summary>Returns the visible part on a white background, scaled to the given side length in pixels.</summary>
    public Sprite Cut(int size)
    {
        int side = Math.Max(1, (int)Side);
        int left = Math.Clamp((int)(_middle.X - Side / 2), 0, Picture.Width - side);
        int top = Math.Clamp((int)(_middle.Y - Side / 2), 0, Picture.Height - side);
        return Picture.Cut(SKRectI.Create(left, top, side, side), size, size, SKColors.White);
    }

    void IDrag.OnDragBegin(PointerEvent e) { }

    /// <summary>Moves the picture with the finger.</summary>
    void IDrag.OnDrag(PointerEvent e)
    {
        float pixels = Side / Transform.Width;
        _middle += new Vector2(-e.Delta.X, e.Delta.Y) * pixels;
        Render();
    }

    void IDrag.OnDragEnd(PointerEvent e) { }

    void IPointerScroll.OnPointerScroll(PointerEvent e) => Zoom *= 1 + e.Wheel.Y * WheelStep;

    private void Render()
    {
        var half = new Vector2(Side / 2);
        var size = new Vector2(Picture.Width, Picture.Height);
        _middle = Vector2.Clamp(_middle, half, size - half);
        var (from, to) = ((_middle - half) / size, (_middle + half) / size);
        Shown.Window = new SKRect(from.X, from.Y, to.X, to.Y);
    }
}
