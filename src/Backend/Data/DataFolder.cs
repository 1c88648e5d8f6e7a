namespace Studio.Backend;

/// <summary>Where the services keep all that they must not lose. The setting "DataFolder" names it.</summary>
public sealed class DataFolder
{
    private const long Megabyte = 1 << 20;
    private readonly string _path;
    private readonly long _reserve;
    private readonly bool _isInGame;

    public DataFolder(IConfiguration configuration)
    {
        _path = Path.GetFullPath(configuration["DataFolder"] ?? "backend-data");
        _reserve = configuration.GetValue("ReservedMegabytes", 200) * Megabyte;
        _isInGame = configuration.GetValue<bool>(Database.InMemoryIfNeeded);
        try
        {
            Create(_path);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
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

    public string File(string name) => Path.Combine(_path, name);
}
