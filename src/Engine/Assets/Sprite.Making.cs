using System.Numerics;
using SkiaSharp;

namespace Studio.Engine;

/// <summary>Creates sprites from network or player files, and converts them for storage.</summary>
public sealed partial class Sprite
{
    public int Width => Image.Width;

    public int Height => Image.Height;

    /// <summary>Decodes an image file (PNG, JPEG, WebP, GIF) and applies its EXIF orientation. Returns null if it can't be read.</summary>
    public static Sprite? Decode(string name, ReadOnlySpan<byte> file)
    {
        using var image = file.IsEmpty ? null : SKImage.FromEncodedData(file);
        return image?.ToRasterImage(true) is { } pixels ? new Sprite(name, pixels) : null;
    }

    /// <summary>
    /// Creates a sprite whose pixels are decoded when it is drawn and dropped again after a while: the game has hundreds of pictures and shows most
    /// of them small. Returns null if the file can't be read.
    /// </summary>
    /// <param name="name">The sprite's name.</param>
    /// <param name="file">The file's bytes.</param>
    /// <param name="large">Reads the file of a larger version, if there is one.</param>
    public static Sprite? DecodeWhenDrawn(string name, ReadOnlySpan<byte> file, Func<byte[]>? large = null) => SKImage.FromEncodedData(file) is { } image
        ? new Sprite(name, image) { Large = large is null ? null : new(() => SKImage.FromEncodedData(large())) }
        : null;

    /// <summary>Creates a sprite from RGBA pixels, one byte per channel, top row first.</summary>
    public static Sprite FromPixels(string name, int width, int height, ReadOnlySpan<byte> pixels) =>
        new(name, SKImage.FromPixelCopy(PixelFormat(width, height), pixels, width * 4) ?? throw new ArgumentException($"{pixels.Length} bytes are the wrong size for a picture of {width} x {height}.", nameof(pixels)));

    /// <summary>Returns the pixels in the format of <see cref="FromPixels"/>.</summary>
    public unsafe byte[] ToPixels()
    {
        byte[] pixels = new byte[Width * Height * 4];
        fixed (byte* start = pixels)
        {
            Image.ReadPixels(PixelFormat(Width, Height), (nint)start, Width * 4, 0, 0);
        }

        return pixels;
    }

    public byte[] ToPng()
    {
        using var data = Image.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    /// <summary>Returns a part of the picture, scaled to the given size. All sizes are in pixels.</summary>
    public Sprite Cut(SKRectI part, int width, int height, SKColor background = default)
    {
        using var piece = Image.Subset(part) ?? throw new ArgumentException($"The picture '{Name}' has no part {part}.", nameof(part));
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        surface.Canvas.Clear(background);
        surface.Canvas.DrawImage(piece, SKRect.Create(width, height), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        return new Sprite(Name, surface.Snapshot());
    }

    /// <summary>Takes a picture of an object and its descendants as they look on the screen now. Everything outside its rect is cut off.</summary>
    public static Sprite Photograph(string name, SceneObject node, int width, int height)
    {
        var size = node.Transform.Size;
        var corner = size * new Vector2(node.Transform.Pivot.X, 1 - node.Transform.Pivot.Y);
        var scale = new Vector2(width, height) / size;
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        surface.Canvas.Clear();
        var toPicture = Matrix4x4.CreateScale(scale.X, -scale.Y, 1) * Matrix4x4.CreateTranslation(corner.X * scale.X, corner.Y * scale.Y, 0);
        new SceneRenderer(node.Scene ?? throw new ArgumentException($"{node.Name} is not in a scene.", nameof(node))).DrawInside(node, surface.Canvas, toPicture, size, scale.X);
        return new Sprite(name, surface.Snapshot());
    }

    private static SKImageInfo PixelFormat(int width, int height) => new(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
}
