/*
 * Run takes the JSON files directly inside a folder, passes each to Check and prints the mistakes
 * as build errors. Check goes by file name: discovery.json is parsed as a Protobuf message, while
 * any other file needs an entry in one of the two tables. Such a file first goes through
 * ServiceValues.Check and is deserialized into its record type only if that finds nothing. The
 * resulting object is discarded, because only the exceptions matter. MakeStrict builds both sets
 * of options and attaches the records' own checks to them.
 */
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;
using Google.Protobuf;
using Studio.Game;
using Studio.Services.Discovery;

namespace Studio.Backend;

/// <summary>
/// Reads the authored files more strictly than the services and games do, so that the build reports each mistake with its line. Each file has a
/// record that defines its fields, and nothing may be missing, unknown or duplicated.
/// </summary>
public static class ServiceDataCheck
{
    /// <summary>The options with which games read their files: names are case-sensitive.</summary>
    internal static readonly JsonSerializerOptions ForGames = MakeStrict(new() { Converters = { new OneOrMore<GameFiles.AdPlacement>() } });

    /// <summary>
    /// Unlike ForGames, the web defaults match names regardless of case and accept numbers in
    /// quotes.
    /// </summary>
    private static readonly JsonSerializerOptions _forServices = MakeStrict(new(JsonSerializerDefaults.Web));

    /// <summary>
    /// The table that contains a name also decides which options apply and how strictly
    /// ServiceValues.Check treats 0.
    /// </summary>
    private static readonly Dictionary<string, Type> _serviceFiles = new()
    {
        ["bots.json"] = typeof(Bots.Authored[]),
        ["events.json"] = typeof(EventSeries[]),
        ["leagues.json"] = typeof(LeagueSettings),
        ["link-pages.json"] = typeof(TranslatedTexts<string>),
        ["live-ops.json"] = typeof(Campaign[]),
        ["notifications.json"] = typeof(TranslatedTexts<string[]>),
        ["password-mail.json"] = typeof(Dictionary<GameFiles.Language, MailText>),
        ["rewarded.json"] = typeof(RewardedSettings),
        ["social.json"] = typeof(SocialSettings),
        ["teams.json"] = typeof(TeamSettings),
    };

    private static readonly Dictionary<string, Type> _gameFiles = new()
    {
        ["ads.json"] = typeof(GameFiles.Ads),
        ["ads-platform.json"] = typeof(GameFiles.AdNetworks),
        ["instruments.json"] = typeof(GameFiles.Instruments),
        ["motds.json"] = typeof(GameFiles.News[]),
        ["remote-config.json"] = typeof(Dictionary<GameFiles.Setting, JsonElement>),
        ["universal-game-config.json"] = typeof(GameFiles.SharedSettings),
        ["x-promos.json"] = typeof(GameFiles.Promotion[]),
    };

    /// <summary>Writes each mistake in the format of build errors. Returns the exit code of the program.</summary>
    public static int Run(string folder, TextWriter errors)
    {
        var mistakes = Directory.GetFiles(folder, "*.json").Order(StringComparer.Ordinal)
            .SelectMany(file => Check(file).Select(mistake => string.Create(CultureInfo.InvariantCulture, $"{file}({mistake.Line}): error CONTENT-Services: {mistake.Text}"))).ToList();
        mistakes.ForEach(errors.WriteLine);
        return mistakes.Count > 0 ? 1 : 0;
    }

    private static List<(int Line, string Text)> Check(string file)
    {
        string text = File.ReadAllText(file);
        string name = Path.GetFileName(file);
        try
        {
            if (name == "discovery.json")
            {
                ServiceDiscoveryResponse.Parser.ParseJson(text);
                return [];
            }

            bool isForServices = _serviceFiles.TryGetValue(name, out var type);
            if (!isForServices && !_gameFiles.TryGetValue(name, out type))
            {
                return [(1, "Neither the services nor the game use this file")];
            }

            // Can report several mistakes at once, whereas the deserializer stops at its first
            // exception. Malformed JSON already throws here and ends up in the catch below as a
            // single mistake.
            var values = ServiceValues.Check(text, isForServices);
            if (values.Count == 0)
            {
                JsonSerializer.Deserialize(text, type!, isForServices ? _forServices : ForGames);
            }

            return values;
        }
        catch (JsonException e)
        {
            // LineNumber counts from 0, so 4 is reported as 5. An exception that was created with
            // its own path, as in TranslatedTexts, has no line; its path, such as en.title, is
            // split at the dots and searched for in the text.
            return [(e.LineNumber is { } line ? (int)line + 1 : SourceLines.Find(text, [.. e.Path!.Split('.')]), e.Message)];
        }
        catch (InvalidProtocolBufferException e)
        {
            // The exception names the field, but not the line.
            string? field = e.Message.Split(' ').Select(word => $"\"{word}\"").LastOrDefault(word => text.Contains(word, StringComparison.Ordinal));
            return [(text[..Math.Max(text.IndexOf(field ?? "", StringComparison.Ordinal), 0)].Count(letter => letter == '\n') + 1, e.Message)];
        }
    }

    private static JsonSerializerOptions MakeStrict(JsonSerializerOptions options)
    {
        options.AllowDuplicateProperties = false;
        // A constructor parameter without a default value must then be present in the JSON instead
        // of silently getting the default of its type.
        options.RespectRequiredConstructorParameters = true;
        options.UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow;
        options.TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { CheckRecord } };
        // Must come last: it needs the resolver to be set, and the options can't be changed
        // afterwards.
        options.MakeReadOnly();
        return options;
    }

    private static void CheckRecord(JsonTypeInfo type)
    {
        if (type.Type.IsAssignableTo(typeof(ICheckedRecord)))
        {
            // Runs once the object has been filled, so Check can compare its values with each
            // other.
            type.OnDeserialized = record => ((ICheckedRecord)record).Check();
        }
    }
}
