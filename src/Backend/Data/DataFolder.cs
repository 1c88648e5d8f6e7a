using System.Diagnostics;
using Studio.Game;

namespace Studio.Backend;

/// <summary>
/// Where the services keep all that they must not lose. The setting "DataFolder" names it. It belongs to one program at a time: a second one
/// ends before it has touched anything.
/// </summary>
public sealed class DataFolder : IDisposable
{
    /// <summary>Services that were told to end may still be at it.</summary>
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
            // Each service finds out for itself what it can't keep, and answers all the same.
        }
    }

    /// <summary>Whether there is room for anything but saves, turns and what belongs to them. The last room is theirs.</summary>
    public bool HasRoom => FindFreeBytes() >= _reserve;

    /// <summary>Whether somebody new can come, whose saves then need some of the last room. A game's own player always can.</summary>
    public bool HasRoomForNewcomers => _isInGame || HasRoom;

    /// <summary>Gives more than there can be where nobody knows.</summary>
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

    /// <summary>Makes a folder that only this user sees into, if there is none: what lies in it opens players' accounts.</summary>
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

    /// <summary>Finds the existing files that the services must be able to write.</summary>
    public IEnumerable<string> FindFiles() => _files.Select(File).Where(System.IO.File.Exists);

    /// <summary>Finds records that were damaged, and replaced.</summary>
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
