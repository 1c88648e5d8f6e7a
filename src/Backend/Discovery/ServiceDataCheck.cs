using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;
using Google.Protobuf;
using Studio.Game;
using Studio.Services.Discovery;

namespace Studio.Backend;

/// <summary>Reads the authored files more strictly than the services do, so that the build finds each mistake with its line.</summary>
public static class ServiceDataCheck
{
    private static readonly JsonSerializerOptions _strict = new(JsonSerializerOptions.Web)
    {
        AllowDuplicateProperties = false,
        RespectRequiredConstructorParameters = true,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
    };

    /// <summary>What the services make of a file. All others go to the games as they are.</summary>
    private static readonly Dictionary<string, Type> _records = new()
    {
        ["bots.json"] = typeof(Bots.Authored[]),
        ["events.json"] = typeof(EventSeries[]),
        ["leagues.json"] = typeof(LeagueSettings),
        ["link-pages.json"] = typeof(Dictionary<string, Dictionary<string, string>>),
        ["live-ops.json"] = typeof(Campaign[]),
        ["notifications.json"] = typeof(Dictionary<string, Dictionary<string, string[]>>),
        ["password-mail.json"] = typeof(Dictionary<string, MailText>),
        ["rewarded.json"] = typeof(RewardedSettings),
        ["social.json"] = typeof(SocialSettings),
        ["teams.json"] = typeof(TeamSettings),
    };

    /// <summary>Tells each mistake as a build shows it. Gives the exit code of a program.</summary>
    public static int Run(string folder, TextWriter errors)
    {
        var mistakes = Directory.GetFiles(folder, "*.json").Order(StringComparer.Ordinal)
            .SelectMany(file => Check(file).Select(mistake => string.Create(CultureInfo.InvariantCulture, $"{file}({mistake.Line}): error CONTENT-Services: {mistake.Text}"))).ToList();
        mistakes.ForEach(errors.WriteLine);
        return mistakes.Count > 0 ? 1 : 0;
    }

    private static IEnumerable<(int Line, string Text)> Check(string file)
    {
        string text = File.ReadAllText(file);
        try
        {
            if (Path.GetFileName(file) == "discovery.json")
            {
                ServiceDiscoveryResponse.Parser.ParseJson(text);
                return [];
            }

            var type = _records.GetValueOrDefault(Path.GetFileName(file), typeof(JsonNode));
            var values = ServiceValues.Check(text, isForServices: type != typeof(JsonNode));
            return values.Count > 0 ? values
                : type.IsArray ? CheckList(text, type)
                : JsonSerializer.Deserialize(text, type, _strict) is null ? [(1, "The file is empty")]
                : [];
        }
        catch (JsonException e)
        {
            return [((int)(e.LineNumber ?? 0) + 1, e.Message)];
        }
        catch (InvalidProtocolBufferException e)
        {
            // It names the field, but no line.
            string? field = e.Message.Split(' ').Select(word => $"\"{word}\"").LastOrDefault(word => text.Contains(word, StringComparison.Ordinal));
            return [(text[..Math.Max(text.IndexOf(field ?? "", StringComparison.Ordinal), 0)].Count(letter => letter == '\n') + 1, e.Message)];
        }
        catch (Exception e) when (IsMistake(e))
        {
            // As a key that stands there twice.
            return [(SourceLines.FindDuplicateKey(text), e.Message)];
        }
    }

    /// <summary>Each entry has a number of its own, by which players' records know it.</summary>
    private static List<(int Line, string Text)> CheckList(string text, Type type)
    {
        var mistakes = new List<(int, string)>();
        var numbers = new HashSet<long>();
        var entries = JsonNode.Parse(text)!.AsArray();
        for (int i = 0; i < entries.Count; i++)
        {
            if (FindMistake(entries[i], type.GetElementType()!, numbers) is { } mistake)
            {
                mistakes.Add((SourceLines.Find(text, i), mistake));
            }
        }

        // Where the entries are right one by one, this finds nothing more; else it knows the line.
        JsonSerializer.Deserialize(text, type, _strict);
        return mistakes;
    }

    private static string? FindMistake(JsonNode? entry, Type type, HashSet<long> numbers)
    {
        try
        {
            object? read = entry.Deserialize(type, JsonSerializerOptions.Web);
            long number = read switch
            {
                EventSeries series => series.Series,
                Campaign campaign => campaign.Number,
                Bots.Authored bot => bot.Id,
                _ => -1,
            };
            return number < 0 ? "The entry needs a number"
                : !numbers.Add(number) ? $"There is another entry with the number {number}"
                : read is EventSeries { ScoreName: null } ? "The event needs a PrimaryScoreName"
                : read is EventSeries { Prizes: var prizes } && Array.Exists(prizes, prize => prize.First > prize.Last) ? "The first place of a prize comes before its last one"
                : null;
        }
        catch (JsonException)
        {
            return null;
        }
        catch (Exception e) when (IsMistake(e))
        {
            return $"The entry lacks something: {e.Message}";
        }
    }

    /// <summary>Records look into what they are given when they are made.</summary>
    private static bool IsMistake(Exception error) =>
        error is NullReferenceException or ArgumentException or InvalidOperationException or KeyNotFoundException or IndexOutOfRangeException or FormatException;
}
