namespace Studio.Backend;

/// <summary>Where the services keep all that they must not lose. The setting "DataFolder" names it.</summary>
public sealed class DataFolder
{
    private readonly string _path;

    public DataFolder(IConfiguration configuration)
    {
        _path = Path.GetFullPath(configuration["DataFolder"] ?? "backend-data");
        Directory.CreateDirectory(_path);
    }

    public string File(string name) => Path.Combine(_path, name);
}
