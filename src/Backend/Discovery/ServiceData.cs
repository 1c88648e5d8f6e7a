using System.Runtime.CompilerServices;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Studio.Backend;

/// <summary>
/// The authored files that the services answer from. The setting "ServiceData" names another folder of them; what that one lacks, such as what
/// a newer version of the services has brought, comes from their own.
/// </summary>
internal static class ServiceData
{
    private static readonly string _ownFolder = Path.Combine(AppContext.BaseDirectory, "ServiceData");

    public static JsonNode? Parse(IConfiguration configuration, string name) =>
        Parse(Path.Combine(configuration["ServiceData"] ?? _ownFolder, name) is var path && File.Exists(path) ? path : Path.Combine(_ownFolder, name));

    /// <summary>Reads settings. Those that are there count as they are.</summary>
    public static T Read<T>(IConfiguration configuration, string name) => Read<T>(configuration, name, depth: 1);

    /// <summary>Reads a list whose entries are known by their numbers.</summary>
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

    /// <summary>Reads texts by their languages and names. What a language lacks, as one that was added to an older version, is there in English.</summary>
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

    /// <summary>A time by which the services divide.</summary>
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

    /// <summary>Whoever has written a mistake must know in which file.</summary>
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

    /// <summary>What the build publishes for games. The setting "ContentFolder" names another folder.</summary>
    public static string ContentFolder(IConfiguration configuration) =>
        Path.GetFullPath(configuration["ContentFolder"] ?? Locate(Path.Combine("gamedata", "Network")));

    /// <summary>The file that tells which content games fetch.</summary>
    public static string ContentVersion(string contentFolder) => Path.Combine(contentFolder, "Manifests", "prod", "version.txt");

    /// <summary>A folder beside the program or, when running from the sources, in the repository.</summary>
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
