using Studio.Engine;

namespace Studio.Game;

/// <summary>The location of the compiled content.</summary>
public static class CompiledContent
{
    public static string Folder { get; } = AssetFolder.Locate("gamedata");

    /// <summary>The folder with the files of the content network.</summary>
    public static string NetworkFolder => Path.Combine(Folder, "Network");

    /// <summary>The text resources built into the app.</summary>
    public static AssetFolder Resources { get; } = new(Path.Combine(Folder, "Resources"));
}
