using System.Globalization;
using System.Net;

namespace Studio.Backend;

/// <summary>How much can be stored and fetched beside usual saves, which always have room.</summary>
internal sealed class FileLimits(DataFolder folder, TimeProvider time)
{
    private const int Unit = 1 << 10;

    /// <summary>A player's saves are shorter than this for years.</summary>
    private const int UsualSaveBytes = 1 << 20;

    /// <summary>Each is drawn anew, which takes a while.</summary>
    private readonly Attempts _pictures = new(10, TimeSpan.FromMinutes(1), time);

    private readonly SenderAttempts _fetched = new(256 << 10, TimeSpan.FromSeconds(1.0 / 64), time);
    private readonly SenderAttempts _stored = new(256 << 10, TimeSpan.FromSeconds(1.0 / 64), time);

    public bool MayStore(BlobKey blob, IPAddress? sender, long bytes) => blob is { Name: BlobKey.Save, IsArchive: false }
        ? bytes <= UsualSaveBytes || Count(_stored, sender, bytes)
        : folder.HasRoom && Count(_stored, sender, bytes) && (blob.Name != Picture.BlobName || _pictures.Take(blob.PlayerId.ToString(CultureInfo.InvariantCulture)));

    public bool MayFetch(IPAddress? sender, long bytes) => bytes <= UsualSaveBytes || Count(_fetched, sender, bytes);

    private static bool Count(SenderAttempts attempts, IPAddress? sender, long bytes) => attempts.Take(sender, count: 1 + (int)(bytes / Unit));
}
