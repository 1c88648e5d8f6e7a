namespace Studio.Game;

/// <summary>
/// The authored texts: a folder per language with a file per sheet. A sheet can have several files, such as General.txt and
/// General.Lobby.txt. A line is a key, an equals sign and the text; one that begins with "#" is a comment.
/// </summary>
public sealed class ContentTexts
{
    /// <summary>The texts of each language.</summary>
    public Dictionary<string, LocalizationSet> Locales { get; } = [];

    private LocalizationSet Primary => Locales[LocalizationManager.PrimaryLocale];

    /// <summary>Reads all languages. What one lacks it takes from English.</summary>
    public static ContentTexts Load(string folder, ICollection<ContentProblem> problems)
    {
        var texts = new ContentTexts { Locales = { [LocalizationManager.PrimaryLocale] = new LocalizationSet { Locale = LocalizationManager.PrimaryLocale } } };
        DirectoryInfo[] locales = Directory.Exists(folder) ? new DirectoryInfo(folder).GetDirectories() : [];
        foreach (var locale in locales.OrderBy(d => d.Name, StringComparer.Ordinal))
        {
            var set = texts.Locales[locale.Name] = new LocalizationSet { Locale = locale.Name };
            foreach (var file in locale.EnumerateFiles("*.txt", SearchOption.AllDirectories).OrderBy(f => f.FullName, StringComparer.Ordinal))
            {
                ReadSheet(file, set, problems);
            }
        }

        foreach (var set in texts.Locales.Values)
        {
            texts.Complete(set);
        }

        return texts;
    }

    /// <summary>Whether a sheet has an English text. Sheets are known by the name in templates and by the one in packages.</summary>
    public bool Has(string sheet, string key) =>
        Enum.TryParse(sheet, ignoreCase: true, out LocalizationSheet known)
        && Primary.Sheets.TryGetValue(known.ToString(), out var phrases)
        && phrases.Phrases.ContainsKey(LocalizationManager.FormatKey(key));

    /// <summary>A sheet's English as the text resource that the app reads before it has any package.</summary>
    public string Bake(LocalizationSheet sheet) => Primary.Sheets.TryGetValue(sheet.ToString(), out var phrases)
        ? string.Concat(phrases.Phrases.Select(phrase => $"{phrase.Key}={phrase.Value}\n"))
        : "";

    private static void ReadSheet(FileInfo file, LocalizationSet set, ICollection<ContentProblem> problems)
    {
        string name = file.Name.Split('.')[0];
        if (!Enum.TryParse(name, ignoreCase: true, out LocalizationSheet sheet) || !sheet.ToString().Equals(name, StringComparison.OrdinalIgnoreCase))
        {
            problems.Add(new ContentProblem(file.FullName, 1, "Sheet", $"There is no sheet {name}: {string.Join(", ", Enum.GetNames<LocalizationSheet>())}"));
            return;
        }

        if (!set.Sheets.TryGetValue(sheet.ToString(), out var phrases))
        {
            set.Sheets[sheet.ToString()] = phrases = new LocalizationSheetSet();
        }

        string[] lines = File.ReadAllLines(file.FullName);
        for (int i = 0; i < lines.Length; i++)
        {
            string line = lines[i].Trim();
            if (line.Length == 0 || line[0] == '#')
            {
                continue;
            }

            int end = line.IndexOf('=');
            if (end <= 0)
            {
                problems.Add(new ContentProblem(file.FullName, i + 1, "Text", "A text is a key, an equals sign and the text"));
            }
            else if (!phrases.Phrases.TryAdd(LocalizationManager.FormatKey(line[..end].Trim()), line[(end + 1)..]))
            {
                problems.Add(new ContentProblem(file.FullName, i + 1, "DuplicateText", $"{name} has the key {line[..end]} already"));
            }
        }
    }

    private void Complete(LocalizationSet set)
    {
        set.TranslatedPhrases = set.Sheets.Values.Sum(sheet => sheet.Phrases.Count);
        foreach (var (name, english) in Primary.Sheets)
        {
            if (!set.Sheets.TryGetValue(name, out var sheet))
            {
                set.Sheets[name] = sheet = new LocalizationSheetSet();
            }

            foreach (var (key, text) in english.Phrases)
            {
                sheet.Phrases.TryAdd(key, text);
            }
        }

        set.TotalPhrases = set.Sheets.Values.Sum(sheet => sheet.Phrases.Count);
    }
}
