namespace Studio.Engine;

/// <summary>Finds the files of assets by their names: a file's path below the folder, without its ending, is the asset's name.</summary>
public sealed class AssetFolder(string root)
{
    /// <summary>The program's own assets. They are known by their fonts, since the sources have folders of that name too.</summary>
    public static AssetFolder Default { get; } = new(Path.GetDirectoryName(Locate(Path.Combine("assets", "fonts")))!);

    public string Root { get; } = root;

    /// <summary>The file of an asset, or null when there is none with one of these endings.</summary>
    public string? Find(string name, params ReadOnlySpan<string> endings)
    {
        foreach (string ending in endings)
        {
            string path = Path.Combine(Root, name + ending);
            if (File.Exists(path))
            {
                return path;
            }
        }

        return null;
    }

    /// <summary>The names of all assets of an ending below a folder.</summary>
    public IEnumerable<string> Names(string folder, string ending)
    {
        string start = Path.Combine(Root, folder);
        return !Directory.Exists(start) ? [] : Directory.EnumerateFiles(start, "*" + ending, SearchOption.AllDirectories)
            .Select(file => Path.GetRelativePath(Root, file)[..^ending.Length].Replace('\\', '/'))
            .Order(StringComparer.Ordinal);
    }

    /// <summary>A folder beside the program or, when running from the sources, in the repository.</summary>
    public static string Locate(string name)
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder is not null; folder = folder.Parent)
        {
            string path = Path.Combine(folder.FullName, name);
            if (Directory.Exists(path))
            {
                return path;
            }
        }

        return Path.Combine(AppContext.BaseDirectory, name);
    }
}
