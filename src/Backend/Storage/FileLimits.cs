using System.Globalization;
using System.Net;

namespace Studio.Backend;

/// <summary>Limits how much can be stored and read, except for normal saves, which are always accepted.</summary>
internal sealed class FileLimits(DataFolder folder, TimeProvider time)
{
    private const int Unit = 1 << 10;

    /// <summary>Players' saves stay shorter than this for years.</summary>
    private const int UsualSaveBytes = 1 << 20;

    /// <summary>Pictures have a separate limit, because redrawing them is slow.</summary>
    private readonly Attempts _pictures = new(10, TimeSpan.FromMinutes(1), time);

    private readonly SenderAttempts _fetched = new(256 << 10, TimeSpan.FromSeconds(1.0 / 64), time);
    private readonly SenderAttempts _stored = new(256 << 10, TimeSpan.FromSeconds(1.0 / 64), time);

    /// <summary>Games save at most 1 MB in half a minute.</summary>
    private readonly Attempts _saves = new(64 << 10, TimeSpan.FromSeconds(1.0 / 100), time);

    /// <summary>Returns true if a file of this length may be sent.</summary>
    public bool MaySend(BlobKey blob, IPAddress? sender, long bytes)
    {
        int units = Measure(bytes);
        return blob is { Name: BlobKey.Save, IsArchive: false }
            ? _saves.Has(Owner(blob), units) && (bytes <= UsualSaveBytes || _stored.Has(sender, units))
            : folder.HasRoom && _stored.Has(sender, units);
    }

    /// <summary>Counts a file that has arrived. Returns false if it exceeds the limit.</summary>
    public bool MayStore(BlobKey blob, IPAddress? sender, long bytes)
    {
        int units = Measure(bytes);
        return blob is { Name: BlobKey.Save, IsArchive: false }
            ? _saves.Take(Owner(blob), units) && (bytes <= UsualSaveBytes || _stored.Take(sender, count: units))
            : _stored.Take(sender, count: units) && (blob.Name != Picture.BlobName || _pictures.Take(Owner(blob)));
    }

    public bool MayFetch(IPAddress? sender, long bytes) => bytes <= UsualSaveBytes || _fetched.Take(sender, count: Measure(bytes));

    private static int Measure(long bytes) => 1 + (int)(bytes / Unit);

    private static string Owner(BlobKey blob) => blob.PlayerId.ToString(CultureInfo.InvariantCulture);
}
