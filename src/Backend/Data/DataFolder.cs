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
            Directory.CreateDirectory(_path);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // Each service finds out for itself what it can't keep, and answers all the same.
        }
    }

    public string File(string name) => Path.Combine(_path, name);
}
