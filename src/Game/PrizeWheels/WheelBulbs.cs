using SkiaSharp;
using Studio.Engine;

namespace Studio.Game;

/// <summary>The light bulbs in the rim of a wheel. The lit ones seem to move.</summary>
public sealed class WheelBulbs : Graphic
{
    public WheelBulbs() => IsTouchable = false;

    public int Count { get; set => Change(ref field, value); } = 24;

    /// <summary>One in this many bulbs is lit: 1 lights all, 0 none.</summary>
    public int Every { get; set => Change(ref field, value); } = 2;

    /// <summary>How many bulbs the light has moved on.</summary>
    public int Step { get; set => Change(ref field, value); }

    protected override float Overhang => 20;

    protected override void Draw(in DrawContext context)
    {
        float radius = context.Size.Width / 2;
        using var glow = new SKPaint { IsAntialias = true, Color = new SKColor(0xFF, 0xF3, 0xB0, 0x78) };
        using var lit = new SKPaint { IsAntialias = true, Color = new SKColor(0xFF, 0xFD, 0xF0) };
        using var dark = new SKPaint { IsAntialias = true, Color = new SKColor(0xD9, 0x6B, 0x12) };
        for (int i = 0; i < Count; i++)
        {
            var (sin, cos) = MathF.SinCos(2 * MathF.PI * (i + 0.5f) / Count);
            var place = new SKPoint(radius + sin * radius, radius - cos * radius);
            bool isLit = Every > 0 && (i + Step) % Every == 0;
            if (isLit)
            {
                context.Canvas.DrawCircle(place, 21, glow);
            }

            context.Canvas.DrawCircle(place, isLit ? 13 : 10, isLit ? lit : dark);
        }
    }
}
