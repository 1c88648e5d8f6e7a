namespace Studio.Engine;

/// <summary>Finds the files of assets by their names: a file's path below the folder, without its ending, is the asset's name.</summary>
public sealed class AssetFolder(string root)
{
    /// <summary>The folder beside the program or, when running from the sources, the repository's.</summary>
    public static AssetFolder Default { get; } = new(FindDefault());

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

    private static string FindDefault()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder is not null; folder = folder.Parent)
        {
            string assets = Path.Combine(folder.FullName, "assets");
            if (Directory.Exists(Path.Combine(assets, "fonts")))
            {
                return assets;
            }
        }

        return Path.Combine(AppContext.BaseDirectory, "assets");
    }
}
