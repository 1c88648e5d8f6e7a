using SkiaSharp;

namespace Studio.Backend;

/// <summary>
/// The picture that a player stores for others to see. They never get the bytes that came, but a small PNG that is drawn anew from
/// them.
/// </summary>
internal static class Picture
{
    public const string BlobName = "ProfilePicture";
    public const string BlobId = "profile_picture";
    private const int MaxSide = 256;

    /// <summary>Games send small ones. A great one takes little to send and much room to look at.</summary>
    private const int MaxSideToRead = 1024;

    /// <summary>Gives null for what is no PNG, or one that is too great to look at.</summary>
    public static byte[]? Clean(byte[] content)
    {
        using var data = SKData.CreateCopy(content);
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
}
