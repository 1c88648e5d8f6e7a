using System.Runtime.CompilerServices;
using SkiaSharp;

namespace Studio.Engine;

/// <summary>Finds the colour at a picture's border, to continue the picture beyond it.</summary>
internal static class FaceColors
{
    private static readonly ConditionalWeakTable<Sprite, StrongBox<SKColor>> Known = [];

    /// <summary>Returns the mean colour of the four corners of a part of a picture.</summary>
    public static SKColor Of(Sprite sprite, SKRect part) => Known.GetValue(sprite, s =>
    {
        byte[] pixels = s.ToPixels();
        Span<int> sum = [0, 0, 0];
        foreach (var (x, y) in new[] { (part.Left, part.Top), (part.Right, part.Top), (part.Left, part.Bottom), (part.Right, part.Bottom) })
        {
            int at = 4 * (Math.Clamp((int)(y * s.Height), 0, s.Height - 1) * s.Width + Math.Clamp((int)(x * s.Width), 0, s.Width - 1));
            for (int i = 0; i < 3; i++)
            {
                sum[i] += pixels[at + i];
            }
        }

        return new StrongBox<SKColor>(new SKColor((byte)(sum[0] / 4), (byte)(sum[1] / 4), (byte)(sum[2] / 4)));
    }).Value;
}
