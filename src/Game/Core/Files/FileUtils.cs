namespace Studio.Game;

/// <summary>Walks folders.</summary>
public static class FileUtils
{
    /// <summary>The files of a folder, then those of each folder in it.</summary>
    public static List<FileInfo> GatherFiles(DirectoryInfo root, bool includeMeta = false) =>
    [
        .. root.EnumerateFiles().Where(file => includeMeta || !file.Name.EndsWith(".meta", StringComparison.Ordinal)),
        .. root.EnumerateDirectories().SelectMany(folder => GatherFiles(folder, includeMeta)),
    ];
}
