using System.Text;
using System.Text.Json;
using System.Text.RegularExpressions;
using Studio.Game;

namespace Studio.Backend;

/// <summary>
/// Finds what the services would take, and players would get wrong: numbers that can't be meant, and names that neither the game nor the
/// services know. Much of the data goes through the services as it is, and the game leaves out what it doesn't understand.
/// </summary>
internal static partial class ServiceValues
{
    /// <summary>What is later than this year is in milliseconds.</summary>
    private const long SecondsUntil2100 = 4102444800;

    /// <summary>Where 0 is a value like any other: places, numbers, and what may just as well be nothing.</summary>
    private static readonly HashSet<string> _mayBeZero = ["bestsOf", "checkAmount", "Duration", "fall", "first", "last", "LeastMatches", "number", "rise", "secondsBetweenNames", "stay", "sum", "worst"];

    /// <summary>How partners describe their gift cards and apps.</summary>
    private static readonly HashSet<string> _partnersNames = ["abbr", "AppDescription", "BannerIconUrl", "currency_codes", "IconUrl", "IOSClickUrl"];

    private static readonly Lazy<HashSet<string>> _texts = new(() =>
    [
        .. Directory.EnumerateFiles(ServiceData.Locate(Path.Combine("content", "Texts", "en-US")), "*.txt")
            .SelectMany(File.ReadLines).Select(line => line.Split('=')[0]),
    ]);

    /// <summary>All words of the game's code and content, and of the services' code.</summary>
    private static readonly Lazy<HashSet<string>> _words = new(() =>
    [
        .. new[] { (Path.Combine("src", "Game"), "*.cs"), (Path.Combine("src", "Backend"), "*.cs"), ("content", "*.json") }.AsParallel()
            .SelectMany(place => Directory.EnumerateFiles(ServiceData.Locate(place.Item1), place.Item2, SearchOption.AllDirectories))
            .SelectMany(file => Word().Matches(File.ReadAllText(file)).Select(word => word.Value)),
    ]);

    /// <param name="text">An authored file.</param>
    /// <param name="isForServices">They read it themselves: names may begin with a small letter, and 0 is mostly a mistake.</param>
    public static List<(int Line, string Text)> Check(string text, bool isForServices)
    {
        var mistakes = new List<(int, string)>();
        byte[] bytes = Encoding.UTF8.GetBytes(text);
        var reader = new Utf8JsonReader(bytes);
        string name = "";
        while (reader.Read())
        {
            string? mistake = null;
            if (reader.TokenType == JsonTokenType.PropertyName)
            {
                name = reader.GetString()!;
                mistake = IsKnown(name, isForServices) ? null : $"Neither the game nor the services know {name}";
            }
            else if (reader.TokenType == JsonTokenType.Number)
            {
                double number = reader.GetDouble();
                mistake = number < 0 ? $"{name} can't be below 0"
                    : number == 0 && (isForServices ? !_mayBeZero.Contains(name) : name is "Id" or "LiveDate" or "amount") ? $"{name} can't be 0"
                    : number > SecondsUntil2100 ? $"{name} is too large; times are in seconds"
                    : null;
            }
            else if (reader.TokenType == JsonTokenType.String)
            {
                mistake = FindMistake(name, reader.GetString()!);
            }

            if (mistake is not null)
            {
                mistakes.Add((SourceLines.At(bytes, reader.TokenStartIndex), mistake));
            }
        }

        return mistakes;
    }

    private static bool IsKnown(string name, bool isForServices) =>
        _words.Value.Contains(name) || _partnersNames.Contains(name) || name.Contains('-', StringComparison.Ordinal)
        || (isForServices && _words.Value.Contains(char.ToUpperInvariant(name[0]) + name[1..]));

    private static string? FindMistake(string name, string value) => name switch
    {
        "chest" => FindPicture("icons", "chest-" + value),
        "avatar" or "avatars" or "subscriberAvatars" => FindPicture("avatars", value),
        "HudIconPrefab" or "IconName" => FindPicture("icons", value),
        "emblem" or "emblems" => FindPicture(Path.Combine("UI", "TeamEmblems"), value, ".xml"),
        "FullNameKey" or "ShortNameKey" or "RulesShortKey" when !_texts.Value.Contains(value) => $"The game has no text {value}",
        "Actions" or "ActionType" or "checkSubject" or "checkType" or "EffectType" or "entity_template_id" or "ExperimentToSetEnabled" or "grantSubjectId" or "grantType" or "requirementType" or "ScoringName" or "Template" or "Type"
            when !_words.Value.Contains(value) => $"The game knows no {value}",
        "color" when !Color().IsMatch(value) => $"{value} is no color like #5FC4FF",
        "GenerationConfig" or "Ruleset" => Check(value, isForServices: false).Select(inside => inside.Text).FirstOrDefault(),
        _ => null,
    };

    private static string? FindPicture(string folder, string picture, string ending = ".webp") =>
        File.Exists(Path.Combine(ServiceData.Locate(Path.Combine("assets", folder)), picture + ending)) ? null : $"The assets have no picture {folder}/{picture}";

    [GeneratedRegex(@"\w+")]
    private static partial Regex Word();

    [GeneratedRegex("^#[0-9A-Fa-f]{6}$")]
    private static partial Regex Color();
}
