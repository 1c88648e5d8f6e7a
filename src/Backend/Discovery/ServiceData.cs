using System.Text.Json;

namespace Studio.Backend;

/// <summary>The authored files that the services answer from. The setting "ServiceData" names another folder of them.</summary>
internal static class ServiceData
{
    public static string Read(IConfiguration configuration, string name) =>
        File.ReadAllText(Path.Combine(configuration["ServiceData"] ?? Path.Combine(AppContext.BaseDirectory, "ServiceData"), name));

    public static T Read<T>(IConfiguration configuration, string name) => JsonSerializer.Deserialize<T>(Read(configuration, name), JsonSerializerOptions.Web)!;

    /// <summary>What the build publishes for games. The setting "ContentFolder" names another folder.</summary>
    public static string ContentFolder(IConfiguration configuration) =>
        Path.GetFullPath(configuration["ContentFolder"] ?? Locate(Path.Combine("gamedata", "Network")));

    /// <summary>The file that tells which content games fetch.</summary>
    public static string ContentVersion(string contentFolder) => Path.Combine(contentFolder, "Manifests", "prod", "version.txt");

    /// <summary>A folder beside the program or, when running from the sources, in the repository.</summary>
    private static string Locate(string name)
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder is not null; folder = folder.Parent)
        {
            if (Path.Combine(folder.FullName, name) is var path && Directory.Exists(path))
            {
                return path;
            }
        }

        return Path.Combine(AppContext.BaseDirectory, name);
    }
}
