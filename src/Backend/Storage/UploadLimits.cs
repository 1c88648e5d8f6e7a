using System.Globalization;
using System.Net;

namespace Studio.Backend;

/// <summary>How much can be stored beside usual saves, which always have room.</summary>
internal sealed class UploadLimits(DataFolder folder, TimeProvider time)
{
    private const int Unit = 1 << 10;

    /// <summary>A player's saves are shorter than this for years.</summary>
    private const int UsualSaveBytes = 1 << 20;

    /// <summary>Each is drawn anew, which takes a while.</summary>
    private readonly Attempts _pictures = new(10, TimeSpan.FromMinutes(1), time);

    private readonly SenderAttempts _bytes = new(256 << 10, TimeSpan.FromSeconds(1.0 / 64), time);

    public bool MayStore(BlobKey blob, IPAddress? sender, long bytes) => blob.Name == BlobKey.Save
        ? bytes <= UsualSaveBytes || Count(sender, bytes)
        : folder.HasRoom && Count(sender, bytes) && (blob.Name != Picture.BlobName || _pictures.Take(blob.PlayerId.ToString(CultureInfo.InvariantCulture)));

    private bool Count(IPAddress? sender, long bytes) => _bytes.Take(sender, count: 1 + (int)(bytes / Unit));
}
