namespace Studio.Backend;

/// <summary>Where the services keep all that they must not lose. The setting "DataFolder" names it.</summary>
public sealed class DataFolder
{
    private readonly string _path;

    public DataFolder(IConfiguration configuration)
    {
        _path = Path.GetFullPath(configuration["DataFolder"] ?? "backend-data");
        try
        {
            Create(_path);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // Each service finds out for itself what it can't keep, and answers all the same.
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
