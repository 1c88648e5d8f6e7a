using SkiaSharp;
using Studio.Engine;

namespace Studio.Game;

/// <summary>The elastic pointer of a wheel. Pegs push its tip aside, and it swings back when released.</summary>
public sealed class WheelPointer : Graphic
{
    /// <summary>How far the tip can bend, relative to the pointer's length.</summary>
    private const float Reach = 0.42f;
    private const float Stiffness = 1500;
    private const float Damping = 16;
    private const float LongestStep = 0.008f;

    private float _speed;

    public WheelPointer() => IsTouchable = false;

    /// <summary>How far the pointer is bent, from -1 (left) to 1 (right).</summary>
    public float Bend { get; private set => Change(ref field, value); }

    protected override float Overhang => 60;

    /// <summary>Holds the tip at a bend, as a peg does.</summary>
    public void Push(float bend)
    {
        _speed = 0;
        Bend = bend;
    }

    /// <summary>Releases the pointer, which swings back.</summary>
    public void SwingBack(float seconds)
    {
        if (Bend == 0 && _speed == 0)
        {
            return;
        }

        float bend = Bend;
        for (float left = MathF.Min(seconds, 0.1f); left > 0; left -= LongestStep)
        {
            float step = MathF.Min(left, LongestStep);
            _speed -= (Stiffness * bend + Damping * _speed) * step;
            bend += _speed * step;
        }

        bool isStill = MathF.Abs(bend) < 0.01f && MathF.Abs(_speed) < 0.4f;
        _speed = isStill ? 0 : _speed;
        Bend = isStill ? 0 : bend;
    }

    protected override void Draw(in DrawContext context)
    {
        var (width, height) = (context.Size.Width, context.Size.Height);
        float r = width / 2;
        float side = Bend * height * Reach;

        // A bent pointer is a little shorter in height.
        var tip = new SKPoint(r + side, height - MathF.Abs(side) * 0.3f);
        var bow = new SKPoint(side * 0.2f, r + (height - r) * 0.45f);
        using var builder = new SKPathBuilder();
        builder.MoveTo(tip);
        builder.QuadTo(r * 0.3f + bow.X, bow.Y, r * 0.12f, r * 1.4f);
        builder.ArcTo(new SKRect(0, 0, width, width), 155, 230, false);
        builder.QuadTo(r * 1.7f + bow.X, bow.Y, tip.X, tip.Y);
        builder.Close();
        using var drop = builder.Detach();
        using var shadow = new SKPaint { IsAntialias = true, Color = new SKColor(0x1B, 0x0F, 0x4D, 90) };
        using var rim = new SKPaint { IsAntialias = true, Color = SKColors.White, Style = SKPaintStyle.StrokeAndFill, StrokeWidth = 12, StrokeJoin = SKStrokeJoin.Round };
        using var shader = SKShader.CreateLinearGradient(default, new SKPoint(0, height), [new SKColor(0xFF, 0x6B, 0x81), new SKColor(0xE8, 0x21, 0x4F)], SKShaderTileMode.Clamp);
        using var face = new SKPaint { IsAntialias = true, Shader = shader };
        using var light = new SKPaint { IsAntialias = true, Color = SKColors.White.WithAlpha(215) };
        var canvas = context.Canvas;
        int state = canvas.Save();
        canvas.Translate(0, 12);
        canvas.DrawPath(drop, shadow);
        canvas.RestoreToCount(state);
        canvas.DrawPath(drop, rim);
        canvas.DrawPath(drop, face);
        canvas.DrawCircle(r, r, r * 0.36f, light);
    }
}
