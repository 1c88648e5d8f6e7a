using Studio.Engine;

namespace Studio.Game;

/// <summary>Pictures from elsewhere: fetched once, then kept on the device.</summary>
public sealed class ImageCache
{
    private static readonly Logger _log = Logger.For<ImageCache>();
    private readonly Dictionary<string, Task<Sprite?>> _loading = [];

    /// <summary>The pictures that are shown somewhere, so that they need no second copy.</summary>
    private readonly Dictionary<string, WeakReference<Sprite>> _shown = [];

    private static string Folder => Path.Combine(GameApp.Current.DataFolder, "Images", "Web");

    /// <summary>Gives null when the picture doesn't come. Who asks while it is on its way gets the same.</summary>
    public async Task<Sprite?> LoadImage(string url)
    {
        if (_shown.TryGetValue(url, out var shown) && shown.TryGetTarget(out var known))
        {
            return known;
        }

        if (_loading.TryGetValue(url, out var running))
        {
            return await running;
        }

        running = Load(url);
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
            _loading.Remove(url);
        }
    }

    private static async Task<Sprite?> Load(string url)
    {
        string path = Path.Combine(Folder, HashUtils.SHA256(url));
        try
        {
            if (File.Exists(path) && Sprite.Decode(url, await File.ReadAllBytesAsync(path)) is { } kept)
            {
                return kept;
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            _log.Info($"A kept picture can't be read: {e.Message}");
        }

        var response = await ServiceLocator.Requests.Get(url, binaryResponse: true);
        if (!response.Success || Sprite.Decode(url, response.Bytes) is not { } picture)
        {
            _log.Warn($"No picture came from {url}");
            return null;
        }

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
            _log.Info($"A picture is not kept: {e.Message}");
        }
    }
}
