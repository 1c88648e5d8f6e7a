using System.Text.RegularExpressions;

namespace Studio.Game;

/// <summary>
/// The authored texts. Each language has a folder, with one or more files per sheet, such as General.txt and General.Lobby.txt. Each line contains a
/// key, an equals sign and the text. Lines that start with "#" are comments.
/// </summary>
public sealed partial class ContentTexts
{
    private const int MissingTextsNamed = 20;

    private readonly LocalizationSet _english;

    /// <summary>The file and line of each text in each language.</summary>
    private readonly Dictionary<(string Locale, string Sheet, string Key), (FileInfo File, int Line)> _lines = [];

    /// <summary>Reads all languages. Missing translations are replaced by the English text.</summary>
    public ContentTexts(string folder)
    {
        _english = ReadLocale(new DirectoryInfo(Path.Combine(folder, LocalizationManager.PrimaryLocale)));
        DirectoryInfo[] locales = Directory.Exists(folder) ? new DirectoryInfo(folder).GetDirectories() : [];
        foreach (var locale in locales.Where(locale => locale.Name != _english.Locale).OrderBy(locale => locale.Name, StringComparer.Ordinal))
        {
            Compare(ReadLocale(locale), locale);
        }
    }

    /// <summary>The texts of all languages, starting with English.</summary>
    public List<LocalizationSet> Locales { get; } = [];

    public List<ContentProblem> Problems { get; } = [];

    /// <summary>The placeholders in the English texts, with their lines.</summary>
    public IEnumerable<(string Name, (FileInfo File, int Line) Place)> EnglishPlaceholders =>
        from sheet in _english.Sheets
        from text in sheet.Value.Phrases
        from name in FindPlaceholders(text.Value)
        where name[0] == '{'
        select (name[1..^1], _lines[(_english.Locale, sheet.Key, text.Key)]);

    /// <summary>Returns whether an English text exists. Accepts the spelling of sheet names in templates as well as that in packages.</summary>
    public bool Has(string sheet, string key) =>
        Enum.TryParse(sheet, ignoreCase: true, out LocalizationSheet known)
        && _english.Sheets.TryGetValue(known.ToString(), out var phrases)
        && phrases.Phrases.ContainsKey(LocalizationManager.FormatKey(key));

    /// <summary>
    /// Returns the English texts of a sheet as the resource that is built into the app, which is used when there is no downloaded package.
    /// </summary>
    public string Bake(LocalizationSheet sheet) => _english.Sheets.TryGetValue(sheet.ToString(), out var phrases)
        ? string.Concat(phrases.Phrases.Select(phrase => $"{phrase.Key}={phrase.Value}\n"))
        : "";

    private LocalizationSet ReadLocale(DirectoryInfo folder)
    {
        var set = new LocalizationSet { Locale = folder.Name };
        Locales.Add(set);
        FileInfo[] files = folder.Exists ? folder.GetFiles("*.txt") : [];
        foreach (var file in files.OrderBy(file => file.Name, StringComparer.Ordinal))
        {
            string name = file.Name.Split('.')[0];
            if (!Enum.TryParse(name, ignoreCase: true, out LocalizationSheet sheet) || !name.Equals(sheet.ToString(), StringComparison.OrdinalIgnoreCase))
            {
                Report(file, 1, "Sheet", $"There is no sheet {name}. The sheets are {string.Join(", ", Enum.GetNames<LocalizationSheet>())}");
                continue;
            }

            if (!set.Sheets.TryGetValue(sheet.ToString(), out var phrases))
            {
                set.Sheets[sheet.ToString()] = phrases = new LocalizationSheetSet();
            }

            ReadSheet(file, sheet, phrases.Phrases);
        }

        set.TotalPhrases = set.TranslatedPhrases = set.Sheets.Values.Sum(phrases => phrases.Phrases.Count);
        return set;
    }

    private void ReadSheet(FileInfo file, LocalizationSheet sheet, IDictionary<string, string> phrases)
    {
        int number = 0;
        foreach (string line in File.ReadLines(file.FullName).Select(line => line.Trim()))
        {
            number++;
            if (line.Length == 0 || line[0] == '#')
            {
                continue;
            }

            int end = line.IndexOf('=');
            string key = LocalizationManager.FormatKey(line[..Math.Max(end, 0)].Trim());
            if (key.Length == 0)
            {
                Report(file, number, "Text", "Each line must contain a key, an equals sign and the text");
            }
            else if (!phrases.TryAdd(key, WritingStyle.SetSpaces(Locales[^1].Locale, line[(end + 1)..])))
            {
                Report(file, number, "DuplicateText", $"The sheet {sheet} already has the text {key}");
            }
            else if (Locales.Count > 1 && !Has(sheet.ToString(), key))
            {
                Report(file, number, "StrayText", $"The sheet {sheet} has no English text {key}");
            }
            else
            {
                _lines[(Locales[^1].Locale, sheet.ToString(), key)] = (file, number);
                if (WritingStyle.FindMistake(Locales[^1].Locale, phrases[key]) is { } mistake)
                {
                    Report(file, number, "WritingStyle", $"{key}: {mistake}");
                }
            }
        }
    }

    /// <summary>Fills in missing translations, and reports texts whose placeholders differ from the English text.</summary>
    private void Compare(LocalizationSet set, DirectoryInfo folder)
    {
        var missing = new List<string>();
        foreach (var (sheet, english) in _english.Sheets)
        {
            if (!set.Sheets.TryGetValue(sheet, out var phrases))
            {
                set.Sheets[sheet] = phrases = new LocalizationSheetSet();
            }

            foreach (var (key, text) in english.Phrases)
            {
                if (!_lines.TryGetValue((set.Locale, sheet, key), out var own))
                {
                    phrases.Phrases[key] = text;
                    missing.Add($"{_lines[(_english.Locale, sheet, key)].File.Name}: {key}");
                }
                else if (!FindPlaceholders(text).SetEquals(FindPlaceholders(phrases.Phrases[key])))
                {
                    Report(own.File, own.Line, "Placeholders", $"{key} must have the same placeholders as the English text: {text}");
                }
            }
        }

        set.TotalPhrases = _english.TotalPhrases;
        if (missing.Count > 0)
        {
            string some = string.Join(", ", missing.Take(MissingTextsNamed)) + (missing.Count > MissingTextsNamed ? ", …" : "");
            Problems.Add(new ContentProblem(folder.FullName, 1, "MissingText", $"{missing.Count} of {set.TotalPhrases} texts aren't translated, so players see them in English: {some}", IsWarning: true));
        }
    }

    private static HashSet<string> FindPlaceholders(string text) => [.. Placeholder().Matches(text).Select(match => match.Value)];

    private void Report(FileInfo file, int line, string rule, string text) => Problems.Add(new ContentProblem(file.FullName, line, rule, text));

    [GeneratedRegex(@"\{[^{}]*\}|%\w+%")]
    private static partial Regex Placeholder();
}
