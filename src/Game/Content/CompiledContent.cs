using Studio.Engine;

namespace Studio.Game;

/// <summary>The one place of what the build makes of the authored content.</summary>
public static class CompiledContent
{
    /// <summary>The folder beside the program or, when running from the sources, the repository's.</summary>
    public static string Folder { get; } = Find();

    /// <summary>What the content network serves, by path.</summary>
    public static string NetworkFolder => Path.Combine(Folder, "Network");

    /// <summary>The text resources that come with the app.</summary>
    public static AssetFolder Resources { get; } = new(Path.Combine(Folder, "Resources"));

    private static string Find()
    {
        const string Name = "gamedata";
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
        {
            string path = Path.Combine(folder.FullName, Name);
            if (Directory.Exists(path))
            {
                return path;
            }
        }

        return Path.Combine(AppContext.BaseDirectory, Name);
    }
}
