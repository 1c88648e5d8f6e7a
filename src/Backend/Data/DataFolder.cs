using System.Diagnostics;
using Studio.Game;

namespace Studio.Backend;

/// <summary>
/// The folder with all data of the services, defined by the setting "DataFolder". Only one program can use it at a time: a second one exits before it
/// has changed anything.
/// </summary>
public sealed class DataFolder : IDisposable
{
    /// <summary>How long to wait for services that are still shutting down.</summary>
    private static readonly TimeSpan _patience = TimeSpan.FromSeconds(5);

    private const long Megabyte = 1 << 20;

    private static readonly string[] _files =
    [
        "services.lock", "services.key", "services.db", "services.db-wal", "services.db-shm", "services.db.backup", "analytics.db", "analytics.db-wal", "analytics.db-shm",
    ];

    private readonly string _path;
    private readonly long _reserve;
    private readonly bool _isInGame;
    private readonly FileStream? _lock;

    public DataFolder(IConfiguration configuration)
    {
        _path = Path.GetFullPath(configuration["DataFolder"] ?? "backend-data");
        _reserve = configuration.GetValue("ReservedMegabytes", 200) * Megabyte;
        _isInGame = configuration.GetValue<bool>(Database.InMemoryIfNeeded);
        try
        {
            Create(_path);
            _lock = Lock();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException && !GameFile.IsHeld(e))
        {
            // Each service handles its missing files itself, and still answers requests.
        }
    }

    /// <summary>Whether there is disk space for anything other than saves and turns. The reserved space is only for these.</summary>
    public bool HasRoom => FindFreeBytes() >= _reserve;

    /// <summary>
    /// Whether new players can join, whose saves would need some of the reserved space. The player of a game with its own services always can.
    /// </summary>
    public bool HasRoomForNewcomers => _isInGame || HasRoom;

    /// <summary>Returns the free disk space, or <see cref="long.MaxValue"/> if it is unknown.</summary>
    public long FindFreeBytes()
    {
        try
        {
            return new DriveInfo(OperatingSystem.IsWindows() ? Path.GetPathRoot(_path)! : _path).AvailableFreeSpace;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException)
        {
            return long.MaxValue;
        }
    }

    /// <summary>
    /// Creates the folder if it doesn't exist. Only the current user can access it, because its files give access to players' accounts.
    /// </summary>
    public static void Create(string path)
    {
        if (OperatingSystem.IsWindows())
        {
            Directory.CreateDirectory(path);
        }
        else
        {
            Directory.CreateDirectory(path, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
        }
    }

    /// <summary>Returns the existing files that the services must be able to write.</summary>
    public IEnumerable<string> FindFiles() => _files.Select(File).Where(System.IO.File.Exists);

    /// <summary>Returns the damaged database files that a repair has replaced.</summary>
    public IEnumerable<string> FindDamaged() => Directory.Exists(_path) ? Directory.EnumerateFiles(_path, $"*.db*{DatabaseBackup.Damaged}*") : [];

    public string File(string name) => Path.Combine(_path, name);

    public void Dispose() => _lock?.Dispose();

    private FileStream Lock()
    {
        for (var watch = Stopwatch.StartNew(); ; Thread.Sleep(100))
        {
            try
            {
                return new(File("services.lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            }
            catch (IOException e) when (GameFile.IsHeld(e))
            {
                if (watch.Elapsed > _patience)
                {
                    throw new IOException($"Other services are already using the folder {_path}", e.HResult);
                }
            }
        }
    }
}
