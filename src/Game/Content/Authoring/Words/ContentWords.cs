namespace Studio.Game;

/// <summary>
/// The words of the word game. Words/LOCALE.txt.gz contains all words of a language, Guesses/LOCALE/LIST.txt the words to guess. The game reads them
/// as dictionaries and from the folder LetrixFiles.
/// </summary>
public sealed class ContentWords
{
    private readonly List<GuessWords> _guesses = [];

    /// <param name="resources">The output folder of the last build, from which unchanged files are reused.</param>
    public ContentWords(string folder, string resources)
    {
        var dictionaries = GetFiles(Path.Combine(folder, "Words"), "*.txt.gz").AsParallel().Select(path =>
        {
            string file = DAWGManager.GetFileName(Path.GetFileName(path).Split('.')[0]);
            string old = Path.Combine(resources, file);
            return (file, new WordListFile(path).MakeDictionary(File.Exists(old) ? File.ReadAllBytes(old) : []));
        });
        foreach (var (file, contents) in dictionaries)
        {
            Files[file] = contents;
        }

        foreach (string path in GetFiles(Path.Combine(folder, "Guesses"), "*.txt"))
        {
            string locale = Path.GetFileName(Path.GetDirectoryName(path)!);
            Files[$"LetrixFiles/{locale}/{Path.GetFileName(path)}"] = File.ReadAllBytes(path);
            _guesses.Add(new GuessWords(path, locale));
        }
    }

    /// <summary>The files built into the app, by resource path.</summary>
    public Dictionary<string, byte[]> Files { get; } = [];

    public IEnumerable<ContentProblem> Check(AuthoredContent content) =>
        _guesses.SelectMany(guesses => guesses.Check(content, Files.GetValueOrDefault(DAWGManager.GetFileName(guesses.Locale), []))).Concat(FindBoardsWithoutWords(content));

    private IEnumerable<ContentProblem> FindBoardsWithoutWords(AuthoredContent content) =>
        from boards in content.Templates
        where boards.Components?.LetrixGameBoardLoc != null
        from position in Enumerable.Range(0, boards.Components.LetrixGameBoardLoc.Items.Count)
        let item = boards.Components.LetrixGameBoardLoc.Items[position]
        let list = $"{item.Locale}/{content.Find(item.GameBoardEtid)?.Components?.LetrixGameBoard?.WordFile}.txt"
        where !Files.ContainsKey("LetrixFiles/" + list)
        select content.Problem(boards.EntityTemplateId, GuessWords.Rule, $"There is no word list {list}", "components", "letrix_game_board_loc", "items", position);

    private static string[] GetFiles(string folder, string pattern) =>
        Directory.Exists(folder) ? [.. Directory.GetFiles(folder, pattern, SearchOption.AllDirectories).Order(StringComparer.Ordinal)] : [];
}
