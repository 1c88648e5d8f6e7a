using SkiaSharp;
using Studio.Engine;

namespace Studio.Game;

/// <summary>A rotating ring whose arc grows and shrinks.</summary>
public sealed class LoadingSpinner : Graphic
{
    /// <summary>Seconds that the arc takes to grow or shrink.</summary>
    public float SingleSideSpeed = 0.7f;

    /// <summary>Pause before each time the arc grows or shrinks, except the first.</summary>
    public float ReverseDelay = 0.08f;

    public float MinFill = 0.08f;
    public float MaxFill = 0.78f;

    /// <summary>Rotation speed in degrees per second.</summary>
    public float RotateSpeed = 220;

    /// <summary>The ring's line width, as a fraction of its size.</summary>
    public float Thickness = 0.14f;

    private float _from;
    private float _fill;
    private double _start;

    public LoadingSpinner() => IsTouchable = false;

    protected override void OnEnable() => _start = App.Clock.Time;

    protected override void Update()
    {
        double time = App.Clock.Time - _start + ReverseDelay;
        double sweep = SingleSideSpeed + ReverseDelay;
        float part = (float)Math.Clamp((time % sweep - ReverseDelay) / SingleSideSpeed, 0, 1);
        float way = (1 - MathF.Pow(1 - part, 5)) * (MaxFill - MinFill);
        // The arc grows at its front and shrinks at its back, so that it always moves forwards.
        bool grows = (long)(time / sweep) % 2 == 0;
        _fill = grows ? MinFill + way : MaxFill - way;
        _from = grows ? 0 : way;
        Transform.Rotation = (float)(-RotateSpeed * (App.Clock.Time - _start) % 360);
        SceneObject.MarkChanged();
    }

    protected override void Draw(in DrawContext context)
    {
        float width = Thickness * context.Size.Width;
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Style = SKPaintStyle.Stroke,
            StrokeWidth = width,
            StrokeCap = SKStrokeCap.Round,
            Color = Color.WithAlpha((byte)(255 * context.Alpha * Alpha)),
        };
        var ring = SKRect.Inflate(context.Rect, -width / 2, -width / 2);
        context.Canvas.DrawArc(ring, -90 + 360 * _from, 360 * _fill, false, paint);
    }
}
