namespace Studio.Game;

public static class FileUtils
{
    /// <summary>Returns the files of a folder, followed by those of its subfolders.</summary>
    public static List<FileInfo> GatherFiles(DirectoryInfo root, bool includeMeta = false) =>
    [
        .. root.EnumerateFiles().Where(file => includeMeta || !file.Name.EndsWith(".meta", StringComparison.Ordinal)),
        .. root.EnumerateDirectories().SelectMany(folder => GatherFiles(folder, includeMeta)),
    ];
}
