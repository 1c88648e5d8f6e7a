/*
 * Check walks once through the tokens of a file without building objects, and notes each
 * suspicious value with its line. It remembers the latest property name, which selects the rule
 * for a number or text, and keeps a stack with one set of ids per open array to find repeated
 * entries. FindMistake holds the rules for texts and compares them with the pictures, texts and
 * words of the game. The sets of texts, words and settings are lazy: they are read from disk on
 * first use and then kept, so later changes to those files aren't noticed.
 */
using System.Text;
using System.Text.Json;
using System.Text.RegularExpressions;
using Studio.Game;

namespace Studio.Backend;

/// <summary>
/// Finds values that have the right type but can't be intended: numbers out of range, empty texts, duplicate ids, and pictures, texts and names that
/// the game doesn't have.
/// </summary>
internal static partial class ServiceValues
{
    /// <summary>Larger values must be times in milliseconds instead of seconds.</summary>
    private const long SecondsUntil2100 = 4102444800;

    /// <summary>Fields for which 0 is valid: positions, numbers, and optional values.</summary>
    private static readonly HashSet<string> _mayBeZero = ["bestsOf", "checkAmount", "Duration", "fall", "first", "last", "LeastMatches", "number", "rise", "secondsBetweenNames", "stay", "sum", "worst"];

    /// <summary>Fields that identify the entries of a list.</summary>
    private static readonly HashSet<string> _ids = ["AppId", "id", "Id", "number", "OfferId", "series"];

    /// <summary>Settings that games read and that aren't experiments.</summary>
    private static readonly string[] _otherSettings =
    [
        "ad_cpm_samples", "bot_quickmatch_tuning", "do_local_image_verification", "highRVTierDownThreshold", "highRVTierUpThreshold", "highRVTierWindowSize", "incent_networks",
        "InitializeAdUnitIds", "ITTRetryMax", "rate_app_version", "RVRetryMax", "suspend_reload_seconds",
    ];

    /// <summary>
    /// Keeps what precedes the first equals sign of each line, so Title=Hello gives Title. Only the
    /// English files are read.
    /// </summary>
    private static readonly Lazy<HashSet<string>> _texts = new(() =>
    [
        .. Directory.EnumerateFiles(ServiceData.Locate(Path.Combine("content", "Texts", "en-US")), "*.txt")
            .SelectMany(File.ReadLines).Select(line => line.Split('=')[0]),
    ]);

    /// <summary>
    /// A value counts as known if it occurs as a word anywhere in these files, even in a comment.
    /// The order of the parallel reads doesn't matter, because the result is a set.
    /// </summary>
    private static readonly Lazy<HashSet<string>> _words = new(() =>
    [
        .. new[] { (Path.Combine("src", "Game"), "*.cs"), ("content", "*.json") }.AsParallel()
            .SelectMany(place => Directory.EnumerateFiles(ServiceData.Locate(place.Item1), place.Item2, SearchOption.AllDirectories))
            .SelectMany(file => Word().Matches(File.ReadAllText(file)).Select(word => word.Value)),
    ]);

    /// <summary>
    /// Combines the values, not the names, of the string constants in ExperimentNames.cs with the
    /// property names of SharedSettings and the list above.
    /// </summary>
    private static readonly Lazy<HashSet<string>> _settings = new(() =>
    [
        .. Constant().Matches(File.ReadAllText(Path.Combine(ServiceData.Locate(Path.Combine("src", "Game", "Content", "Experiments")), "ExperimentNames.cs"))).Select(name => name.Groups[1].Value),
        .. typeof(GameFiles.SharedSettings).GetProperties().Select(setting => setting.Name),
        .. _otherSettings,
    ]);

    /// <summary>The languages of the game.</summary>
    public static List<string> Languages => [.. Directory.EnumerateDirectories(ServiceData.Locate(Path.Combine("content", "Texts"))).Select(folder => Path.GetFileName(folder))];

    /// <summary>All words in the game's code and content.</summary>
    public static HashSet<string> Words => _words.Value;

    /// <summary>The keys of the remote configuration that games read.</summary>
    public static HashSet<string> Settings => _settings.Value;

    /// <param name="text">The content of an authored file.</param>
    /// <param name="isForServices">True if the services read the file themselves. In these files, 0 is usually a mistake.</param>
    public static List<(int Line, string Text)> Check(string text, bool isForServices)
    {
        var mistakes = new List<(int, string)>();
        // The reader's positions count UTF-8 bytes, not characters, so SourceLines.At must get
        // this same array to find the right line.
        byte[] bytes = Encoding.UTF8.GetBytes(text);
        var reader = new Utf8JsonReader(bytes);
        string name = "";
        var lists = new Stack<HashSet<(string, string)>>();
        while (reader.Read())
        {
            string? mistake = null;
            if (reader.TokenType == JsonTokenType.PropertyName)
            {
                // Stays in effect until the next property, so entries of an array are checked
                // under the array's name: in "avatars": ["a"], the text a is checked as avatars.
                name = reader.GetString()!;
            }
            else if (reader.TokenType == JsonTokenType.StartArray)
            {
                // A nested array starts with an empty set, and the outer set applies again after
                // the pop. The same id may therefore occur in two lists, but not twice in one.
                lists.Push([]);
            }
            else if (reader.TokenType == JsonTokenType.EndArray)
            {
                lists.Pop();
            }
            else if (reader.TokenType == JsonTokenType.Null)
            {
                mistake = $"{name} has no value";
            }
            else if (reader.TokenType == JsonTokenType.Number)
            {
                double number = reader.GetDouble();
                // The first condition that applies wins. In files for services, 0 is a mistake
                // unless the field is in _mayBeZero; in other files, only for the three names
                // given here. A value of exactly SecondsUntil2100 still passes.
                mistake = number < 0 ? $"{name} can't be below 0"
                    : number == 0 && (isForServices ? !_mayBeZero.Contains(name) : name is "Id" or "LiveDate" or "amount") ? $"{name} can't be 0"
                    : number > SecondsUntil2100 ? $"{name} is too large; times are in seconds"
                    : null;
            }
            else if (reader.TokenType == JsonTokenType.String)
            {
                string value = reader.GetString()!;
                // An empty text never reaches FindMistake, whose rules can thus rely on at least
                // one character.
                mistake = value.Length > 0 ? FindMistake(name, value) : MayBeEmpty(name, isForServices) ? null : $"{name} can't be empty";
            }

            // The name is part of the entry, so id 3 and number 3 don't clash. The raw bytes
            // exclude quotes, which makes 7 and "7" the same id. Values outside an array aren't
            // compared, and a duplicate replaces any mistake found above, so each value gives at
            // most one.
            if (reader.TokenType is JsonTokenType.Number or JsonTokenType.String && _ids.Contains(name) && lists.TryPeek(out var ids)
                && Encoding.UTF8.GetString(reader.ValueSpan) is var id && !ids.Add((name, id)))
            {
                mistake = $"There is another entry with the {name} {id}";
            }

            if (mistake is not null)
            {
                mistakes.Add((SourceLines.At(bytes, reader.TokenStartIndex), mistake));
            }
        }

        return mistakes;
    }

    /// <summary>Mails contain empty lines, and partners describe some gift cards only by their names.</summary>
    private static bool MayBeEmpty(string name, bool isForServices) => isForServices && name is "Body" or "description";

    /// <summary>
    /// Returns null if no rule applies or the value passes. The rule for words covers only values
    /// that are a single word: Coins is looked up, but a.b isn't, because the match ends after one
    /// of three characters. GenerationConfig and Ruleset contain JSON in a string, so Check runs
    /// again on their content with the rules for games; only its first mistake is returned, and it
    /// gets the line of the outer value.
    /// </summary>
    private static string? FindMistake(string name, string value) => name switch
    {
        "chest" => FindPicture("icons", "chest-" + value),
        "avatar" or "avatars" or "subscriberAvatars" => FindPicture("avatars", value),
        "HudIconPrefab" or "IconName" => FindPicture("icons", value),
        "emblem" or "emblems" => FindPicture(Path.Combine("UI", "TeamEmblems"), value, ".xml"),
        "FullNameKey" or "ShortNameKey" or "RulesShortKey" when !_texts.Value.Contains(value) => $"The game has no text {value}",
        "Actions" or "ActionType" or "checkSubject" or "checkType" or "EffectType" or "entity_template_id" or "ExperimentToSetEnabled" or "grantSubjectId" or "grantType" or "requirementType" or "ScoringName" or "Template" or "Type"
            when Word().Match(value).Length == value.Length && !_words.Value.Contains(value) => $"The game doesn't use {value}",
        "color" when !Color().IsMatch(value) => $"{value} is not a color such as #5FC4FF",
        "GenerationConfig" or "Ruleset" => Check(value, isForServices: false).Select(inside => inside.Text).FirstOrDefault(),
        _ => null,
    };

    /// <summary>
    /// The value must be the file name without its ending: the chest wood needs chest-wood.webp in
    /// the icons folder.
    /// </summary>
    private static string? FindPicture(string folder, string picture, string ending = ".webp") =>
        File.Exists(Path.Combine(ServiceData.Locate(Path.Combine("assets", folder)), picture + ending)) ? null : $"The assets have no picture {folder}/{picture}";

    /// <summary>
    /// Matches letters, digits and underscores, so a name with dots or hyphens is split into
    /// several words.
    /// </summary>
    [GeneratedRegex(@"\w+")]
    private static partial Regex Word();

    /// <summary>
    /// The group captures the text between the quotes, which is what _settings collects.
    /// </summary>
    [GeneratedRegex("const string \\w+ = \"(\\w+)\"")]
    private static partial Regex Constant();

    [GeneratedRegex("^#[0-9A-Fa-f]{6}$")]
    private static partial Regex Color();
}
