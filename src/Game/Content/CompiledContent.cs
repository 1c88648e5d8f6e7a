using Studio.Engine;

namespace Studio.Game;

/// <summary>The one place of what the build makes of the authored content.</summary>
public static class CompiledContent
{
    public static string Folder { get; } = AssetFolder.Locate("gamedata");

    /// <summary>What the content network serves, by path.</summary>
    public static string NetworkFolder => Path.Combine(Folder, "Network");

    /// <summary>The text resources that come with the app.</summary>
    public static AssetFolder Resources { get; } = new(Path.Combine(Folder, "Resources"));
}
