/*
 * Resamples a sprite into a new one scaled by a factor. ResizeTexture walks the target pixels row
 * by row, maps each back to a position in the source and lets the mode pick how Pixels reads a
 * colour there. Pixels wraps the source's bytes, four per pixel, and its Between and Average both
 * read through At, so they share its edge handling.
 */
using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>Resizes pictures, for example before an upload.</summary>
public static class TextureUtils
{
    public static Sprite ResizeTexture(Sprite source, ImageFilterMode mode, float scale)
    {
        // At least one pixel per side remains: a side of 3 at scale 0.1 rounds to 0 and becomes 1.
        int width = Math.Max(1, (int)MathF.Round(source.Width * scale));
        int height = Math.Max(1, (int)MathF.Round(source.Height * scale));
        var from = new Pixels(source.ToPixels(), source.Width, source.Height);
        byte[] pixels = new byte[width * height * 4];
        for (int i = 0; i < width * height; i++)
        {
            // The remainder is the column, the whole quotient the row. With width 4 and a source 8
            // wide, i = 5 is column 1, so x = 1 / 4 * 8 = 2. Without the float cast the fraction
            // would be cut to 0.
            float x = i % width / (float)width * source.Width;
            float y = i / width / (float)height * source.Height;
            var color = mode switch
            {
                ImageFilterMode.Nearest => from.At((int)MathF.Round(x), (int)MathF.Round(y)),
                ImageFilterMode.Biliner => from.Between(x, y),
                ImageFilterMode.Average => from.Average(x, y, source.Width * 0.5f / width, source.Height * 0.5f / height),
                _ => Vector4.Zero,
            };
            for (int part = 0; part < 4; part++)
            {
                pixels[i * 4 + part] = (byte)Math.Clamp(MathF.Round(color[part]), 0, 255);
            }
        }

        return Sprite.FromPixels("TextureUtils Resize Tex", width, height, pixels);
    }

    private readonly record struct Pixels(byte[] Bytes, int Width, int Height)
    {
        /// <summary>Returns the colour of a pixel. Positions outside the picture return the nearest pixel at its edge.</summary>
        public Vector4 At(int x, int y)
        {
            // Clamping matters when enlarging: from 4 to 8 pixels the last column maps to 3.5, and
            // Between then asks for column 4, which doesn't exist.
            int i = (Math.Clamp(y, 0, Height - 1) * Width + Math.Clamp(x, 0, Width - 1)) * 4;
            return new Vector4(Bytes[i], Bytes[i + 1], Bytes[i + 2], Bytes[i + 3]);
        }

        public Vector4 Between(float x, float y)
        {
            // For x = 2.25 this blends columns 2 and 3 with weight 0.25. A whole x gives the same
            // column twice and weight 0.
            var (left, top) = ((int)MathF.Floor(x), (int)MathF.Floor(y));
            var (right, bottom) = ((int)MathF.Ceiling(x), (int)MathF.Ceiling(y));
            var above = Vector4.Lerp(At(left, top), At(right, top), x - left);
            var below = Vector4.Lerp(At(left, bottom), At(right, bottom), x - left);
            return Vector4.Lerp(above, below, y - top);
        }

        public Vector4 Average(float x, float y, float halfWidth, float halfHeight)
        {
            var sum = Vector4.Zero;
            int count = 0;
            // The window is cut at the picture's edges, so edge pixels aren't counted repeatedly.
            // Halving a width of 8 gives halfWidth 1, and x = 2 then covers columns 1 and 2.
            for (int row = (int)MathF.Max(MathF.Floor(y - halfHeight), 0); row < MathF.Min(MathF.Ceiling(y + halfHeight), Height); row++)
            {
                for (int column = (int)MathF.Max(MathF.Floor(x - halfWidth), 0); column < MathF.Min(MathF.Ceiling(x + halfWidth), Width); column++)
                {
                    sum += At(column, row);
                    count++;
                }
            }

            return sum / Math.Max(1, count);
        }
    }
}
