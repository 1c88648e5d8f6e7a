namespace Studio.Engine;

/// <summary>Finds asset files by name. An asset's name is its file's path below the folder, without the extension.</summary>
public sealed class AssetFolder(string root)
{
    /// <summary>The program's own assets. Found by their fonts folder, since the sources also have folders named "assets".</summary>
    public static AssetFolder Default { get; } = new(Path.GetDirectoryName(Locate(Path.Combine("assets", "fonts")))!);

    public string Root { get; } = root;

    /// <summary>Returns the file of an asset, or null if none has one of these extensions.</summary>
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

    /// <summary>Returns the names of all assets with this extension below a folder.</summary>
    public IEnumerable<string> Names(string folder, string ending)
    {
        string start = Path.Combine(Root, folder);
        return !Directory.Exists(start) ? [] : Directory.EnumerateFiles(start, "*" + ending, SearchOption.AllDirectories)
            .Select(file => Path.GetRelativePath(Root, file)[..^ending.Length].Replace('\\', '/'))
            .Order(StringComparer.Ordinal);
    }

    /// <summary>Returns the path of a folder beside the program or, when running from the sources, in the repository.</summary>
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
