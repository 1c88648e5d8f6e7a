using System.Text;

namespace Studio.Game;

/// <summary>
/// Keeps the identity in a file, and a copy of it: without them a player who never gave an address could not come back.
/// </summary>
public sealed class PersistentDataPathStorageDriver : IUserAccountStorageDriver
{
    private static readonly Logger _log = Logger.For<PersistentDataPathStorageDriver>();

    private static string[] Paths =>
        [Path.Combine(GameApp.Current.DataFolder, "__identity.bin"), Path.Combine(GameApp.Current.DataFolder, "__identity_copy.bin")];

    public LocalUserAccountState? LoadUserAccount() => Paths.Select(Read).FirstOrDefault(state => state is not null);

    public void SaveUserAccount(LocalUserAccountState state)
    {
        byte[] text = Encoding.UTF8.GetBytes(state.Serialize());
        foreach (string path in Paths)
        {
            GameFile.WriteWhole(path, text);
        }
    }

    public void DeleteLocalState()
    {
        foreach (string path in Paths)
        {
            File.Delete(path);
        }
    }

    private static LocalUserAccountState? Read(string path)
    {
        if (!File.Exists(path))
        {
            _log.Info($"There is no {Path.GetFileName(path)}");
            return null;
        }

        try
        {
            return LocalUserAccountState.Parse(File.ReadAllText(path));
        }
        catch (Exception e) when (e is FormatException or IOException or UnauthorizedAccessException)
        {
            _log.Error($"Failed to parse identity file {e.Message}");
            return null;
        }
    }
}
