using System.Runtime.CompilerServices;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Studio.Backend;

/// <summary>
/// The authored files with the services' data. The setting "ServiceData" can name another folder with such files. Whatever is missing there, for
/// example because a newer version of the services has added it, is read from the services' own folder.
/// </summary>
internal static class ServiceData
{
    private static readonly string _ownFolder = Path.Combine(AppContext.BaseDirectory, "ServiceData");

    public static JsonNode? Parse(IConfiguration configuration, string name) =>
        Parse(Path.Combine(configuration["ServiceData"] ?? _ownFolder, name) is var path && File.Exists(path) ? path : Path.Combine(_ownFolder, name));

    /// <summary>Reads a settings file. Missing settings are taken from the services' own file; existing ones are used unchanged.</summary>
    public static T Read<T>(IConfiguration configuration, string name) => Read<T>(configuration, name, depth: 1);

    /// <summary>Reads a list, and returns its entries by their numbers.</summary>
    public static Dictionary<long, T> ReadNumbered<T>(IConfiguration configuration, string name, Func<T, long> getNumber)
    {
        var entries = new Dictionary<long, T>();
        foreach (var entry in Read<List<T>>(configuration, name))
        {
            if (!entries.TryAdd(getNumber(entry), entry))
            {
                throw new JsonException($"{name} has two entries with the number {getNumber(entry)}");
            }
        }

        return entries;
    }

    /// <summary>
    /// Reads texts by language and name. Texts that a language lacks, for example because a newer version has added them, are returned in English.
    /// </summary>
    public static Dictionary<string, Dictionary<string, T>> ReadTexts<T>(IConfiguration configuration, string name)
    {
        var texts = Read<Dictionary<string, Dictionary<string, T>>>(configuration, name, depth: 2);
        foreach (var (key, text) in texts["en"])
        {
            foreach (var language in texts.Values)
            {
                language.TryAdd(key, text);
            }
        }

        return texts;
    }

    /// <summary>Throws if a duration by which the services divide isn't positive.</summary>
    public static long AboveZero(long seconds, [CallerArgumentExpression(nameof(seconds))] string name = "") =>
        seconds > 0 ? seconds : throw new JsonException($"{name} must be above 0");

    private static T Read<T>(IConfiguration configuration, string name, int depth)
    {
        var authored = Parse(configuration, name);
        Complete(authored, Parse(Path.Combine(_ownFolder, name)), depth);
        return Explain(name, () => authored.Deserialize<T>(JsonSerializerOptions.Web)!);
    }

    private static JsonNode? Parse(string file) =>
        Explain(Path.GetFileName(file), () => JsonNode.Parse(File.ReadAllText(file), new JsonNodeOptions { PropertyNameCaseInsensitive = true }));

    /// <summary>Adds the file's name to the error message, so that the author can find the mistake.</summary>
    private static T Explain<T>(string file, Func<T> read)
    {
        try
        {
            return read();
        }
        catch (JsonException e)
        {
            throw new JsonException($"{file} can't be read: {e.Message}", e);
        }
    }

    private static void Complete(JsonNode? authored, JsonNode? own, int depth)
    {
        if (depth == 0 || authored is not JsonObject fields || own is not JsonObject all)
        {
            return;
        }

        foreach (var (name, value) in all)
        {
            if (!fields.TryAdd(name, value?.DeepClone()))
            {
                Complete(fields[name], value, depth - 1);
            }
        }
    }

    /// <summary>The folder with the published content for games. The setting "ContentFolder" can name another one.</summary>
    public static string ContentFolder(IConfiguration configuration) =>
        Path.GetFullPath(configuration["ContentFolder"] ?? Locate(Path.Combine("gamedata", "Network")));

    /// <summary>The file with the version of the content that games must load.</summary>
    public static string ContentVersion(string contentFolder) => Path.Combine(contentFolder, "Manifests", "prod", "version.txt");

    /// <summary>Returns the path of a folder beside the program or, when running from source, in the repository.</summary>
    public static string Locate(string name)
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
