using System.Buffers.Binary;
using SkiaSharp;

namespace Studio.Backend;

/// <summary>
/// Processes the pictures that players upload for others to see. The original file is never passed on; others get a small PNG that is drawn from it.
/// </summary>
internal static class Picture
{
    public const string BlobName = "ProfilePicture";
    public const string BlobId = "profile_picture";
    private const int MaxSide = 256;
    private const int PngHeaderBytes = 8;

    /// <summary>The size of a PNG chunk without its content: length, type and checksum.</summary>
    private const int PngPartBytes = 12;

    /// <summary>Games send small pictures. A small file can contain a huge picture that would take a lot of memory to decode.</summary>
    private const int MaxSideToRead = 1024;

    /// <summary>Returns null if the file isn't a PNG, or if the picture is too large to decode.</summary>
    public static byte[]? Clean(byte[] content)
    {
        using var data = SKData.CreateCopy(KeepPixels(content));
        using var codec = SKCodec.Create(data);
        if (codec is not { EncodedFormat: SKEncodedImageFormat.Png, Info: { Width: > 0 and <= MaxSideToRead, Height: > 0 and <= MaxSideToRead } info })
        {
            return null;
        }

        using var picture = SKBitmap.Decode(codec, new SKImageInfo(info.Width, info.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        if (picture is null)
        {
            return null;
        }

        double scale = Math.Min(1, (double)MaxSide / Math.Max(info.Width, info.Height));
        var size = new SKImageInfo(Math.Max(1, (int)(info.Width * scale)), Math.Max(1, (int)(info.Height * scale)), SKColorType.Rgba8888, SKAlphaType.Premul);
        using var small = picture.Resize(size, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        using var png = small?.Encode(SKEncodedImageFormat.Png, 100);
        return png?.ToArray();
    }

    /// <summary>
    /// Removes all chunks of a PNG that aren't needed to draw it, such as texts, animations, and colour profiles, which can take longer to process
    /// than all pixels. Other files are returned unchanged or truncated.
    /// </summary>
    private static byte[] KeepPixels(ReadOnlySpan<byte> png)
    {
        var kept = new List<byte>(png.Length);
        int start = Math.Min(PngHeaderBytes, png.Length);
        kept.AddRange(png[..start]);
        while (png.Length - start >= PngPartBytes && BinaryPrimitives.ReadUInt32BigEndian(png[start..]) is var length && length <= png.Length - start - PngPartBytes)
        {
            var part = png.Slice(start, (int)length + PngPartBytes);
            var name = part.Slice(sizeof(uint), 4);
            if (name.SequenceEqual("IHDR"u8) || name.SequenceEqual("PLTE"u8) || name.SequenceEqual("tRNS"u8) || name.SequenceEqual("IDAT"u8) || name.SequenceEqual("IEND"u8))
            {
                kept.AddRange(part);
            }

            start += part.Length;
        }

        return [.. kept];
    }
}
