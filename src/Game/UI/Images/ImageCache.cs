/*
 * Looks for a picture in memory first, then on the device, then on the web. LoadImage covers
 * memory and joins a load that is already running, while Load covers disk and network. A cache
 * file that can't be read or written is only logged, so the picture can still be returned.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>Downloads pictures from the web, and caches them on the device.</summary>
public sealed class ImageCache
{
    private static readonly Logger _log = Logger.For<ImageCache>();
    private readonly Dictionary<string, Task<Sprite?>> _loading = [];

    /// <summary>The pictures that are still in use, so that they aren't decoded a second time.</summary>
    private readonly Dictionary<string, WeakReference<Sprite>> _shown = [];

    private static string Folder => Path.Combine(GameApp.Current.DataFolder, "Images", "Web");

    /// <summary>Returns null if the picture can't be loaded. Simultaneous requests for the same picture share one download.</summary>
    public async Task<Sprite?> LoadImage(string url)
    {
        // The reference is weak, so a sprite that has been collected fails here and is loaded
        // again.
        if (_shown.TryGetValue(url, out var shown) && shown.TryGetTarget(out var known))
        {
            return known;
        }

        if (_loading.TryGetValue(url, out var running))
        {
            return await running;
        }

        running = Load(url);
        // No await lies between the lookup and this line, except inside Load, whose task must be
        // stored before others can join it.
        _loading[url] = running;
        try
        {
            if (await running is { } picture)
            {
                _shown[url] = new(picture);
            }

            return await running;
        }
        finally
        {
            // Runs after failures too, so the next request tries again instead of getting the old
            // null.
            _loading.Remove(url);
        }
    }

    private static async Task<Sprite?> Load(string url)
    {
        string path = Path.Combine(Folder, HashUtils.SHA256(url));
        try
        {
            // A file that doesn't decode is treated like a missing one and downloaded.
            if (File.Exists(path) && Sprite.Decode(url, await File.ReadAllBytesAsync(path)) is { } kept)
            {
                return kept;
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            _log.Info($"Can't read a cached picture: {e.Message}");
        }

        var response = await ServiceLocator.Requests.Get(url, binaryResponse: true);
        if (!response.Success || Sprite.Decode(url, response.Bytes) is not { } picture)
        {
            _log.Warn($"Failed to download a picture from {url}");
            return null;
        }

        // Only bytes that have been decoded get here, so a broken response isn't kept.
        Keep(path, response.Bytes);
        return picture;
    }

    private static void Keep(string path, byte[] file)
    {
        try
        {
            Directory.CreateDirectory(Folder);
            GameFile.WriteWhole(path, file);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            _log.Info($"Can't cache a picture: {e.Message}");
        }
    }
}
