using System.Globalization;
using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// Caches the pictures that players have uploaded. The most recently used ones are kept in memory, all others on disk until the player uploads a new
/// one.
/// </summary>
public sealed class ProfileImageCache
{
    private const int MostInMemory = 50;

    private static readonly Logger _log = Logger.For<ProfileImageCache>();
    private readonly LinkedList<(string Id, Sprite Picture)> _recent = [];
    private readonly Dictionary<string, Task<Sprite?>> _loading = [];

    private static string Folder => Path.Combine(GameApp.Current.DataFolder, "Images");

    /// <summary>Returns a player's uploaded picture, or null if it can't be loaded. Concurrent calls share one download.</summary>
    public Task<Sprite?> Load(PlayerProfile profile)
    {
        string id = GetId(profile);
        if (Find(id) is { } known)
        {
            return Task.FromResult<Sprite?>(known);
        }

        if (!_loading.TryGetValue(id, out var running))
        {
            running = LoadNow(profile, id);
            if (!running.IsCompleted)
            {
                _loading[id] = running;
            }
        }

        return running;
    }

    /// <summary>Adds a picture that the current player has just uploaded.</summary>
    public void Keep(PlayerProfile profile, Sprite picture)
    {
        string id = GetId(profile);
        Remember(id, picture);
        Store(profile.PlayerId, id, picture.ToPng());
    }

    /// <summary>Returns an id that is unique for each upload, so that a cached picture is never used for a newer one.</summary>
    private static string GetId(PlayerProfile profile) =>
        string.Create(CultureInfo.InvariantCulture, $"{profile.PlayerId}-{profile.ProfilePictureTimestamp}");

    private Sprite? Find(string id)
    {
        for (var node = _recent.First; node is not null; node = node.Next)
        {
            if (node.Value.Id == id)
            {
                _recent.Remove(node);
                _recent.AddFirst(node);
                return node.Value.Picture;
            }
        }

        return null;
    }

    private void Remember(string id, Sprite picture)
    {
        _recent.AddFirst((id, picture));
        if (_recent.Count > MostInMemory)
        {
            _recent.RemoveLast();
        }
    }

    private async Task<Sprite?> LoadNow(PlayerProfile profile, string id)
    {
        try
        {
            string path = Path.Combine(Folder, id + ".png");
            byte[] file = File.Exists(path) ? await File.ReadAllBytesAsync(path) : await Download(profile.PlayerId);
            if (Sprite.Decode(id, file) is not { } picture)
            {
                return null;
            }

            Remember(id, picture);
            if (!File.Exists(path))
            {
                Store(profile.PlayerId, id, file);
            }

            return picture;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            _log.Warn($"The picture {id} can't be read: {e.Message}");
            return null;
        }
        finally
        {
            _loading.Remove(id);
        }
    }

    private static async Task<byte[]> Download(long playerId)
    {
        if (await ServiceLocator.StorageManager.GetSignedUrl(ProfileManager.PictureUrl(SignedUrlAction.Get, playerId)) is not { } url)
        {
            return [];
        }

        var answer = await ServiceLocator.Requests.Execute(url);
        return answer.Success ? answer.Bytes : [];
    }

    private static void Store(long playerId, string id, byte[] file)
    {
        try
        {
            Directory.CreateDirectory(Folder);
            foreach (string old in Directory.EnumerateFiles(Folder, string.Create(CultureInfo.InvariantCulture, $"{playerId}-*.png")))
            {
                File.Delete(old);
            }

            GameFile.WriteWhole(Path.Combine(Folder, id + ".png"), file);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            _log.Info($"Can't cache the picture {id}: {e.Message}");
        }
    }
}
