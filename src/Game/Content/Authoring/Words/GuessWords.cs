namespace Studio.Game;

/// <summary>
/// A list of words that players must guess, one per line. Each player's position in the list is saved, so new words may only be added at the end, and
/// removed words must be replaced with a dash.
/// </summary>
public sealed class GuessWords(string path, string locale)
{
    public const string Rule = "Words";

    public string Locale => locale;

    /// <summary>Finds words that can't be guessed on the boards that use this list, or that are otherwise unsuitable.</summary>
    public IEnumerable<ContentProblem> Check(AuthoredContent content, byte[] dictionary)
    {
        if (dictionary.Length == 0 || DAWGManager.GetWordLocale(locale) != locale)
        {
            return [new ContentProblem(path, 1, Rule, $"There is no dictionary for {locale}")];
        }

        string[] words = File.ReadAllLines(path);
        string name = Path.GetFileNameWithoutExtension(path);
        int length = content.Templates.Select(template => template.Components?.LetrixGameBoard).FirstOrDefault(board => board?.WordFile == name)?.WordLen
            ?? words.FirstOrDefault("").Length;
        string letters = LetrixKeyboardLetters.Get(locale).Replace("[", "").Replace("]", "");
        var valid = Dawg<bool>.Load(new MemoryStream(dictionary));
        var seen = new HashSet<string>();
        var elsewhere = Directory.GetFiles(Path.GetDirectoryName(path)!, "*.txt").Where(file => string.CompareOrdinal(file, path) < 0).SelectMany(File.ReadAllLines).ToHashSet();
        string[] given = [.. words.Where(word => word != LetrixManager.NoWord)];
        var tooEasy = given.Zip(given.Skip(1)).Where(days => days.First.Length == days.Second.Length && days.First.Zip(days.Second).Count(letters => letters.First != letters.Second) == 1)
            .Select(days => days.Second).ToHashSet();
        return
            from line in Enumerable.Range(0, words.Length)
            let word = words[line]
            where word != LetrixManager.NoWord
            let mistake = word.Length != length ? $"doesn't have {length} letters"
                : !word.All(letters.Contains) ? "can't be typed on the keyboard of its language"
                : !valid[word] ? "is not in the dictionary"
                : !seen.Add(word) ? "is listed twice"
                : elsewhere.Contains(word) ? "is also in another list, and both could use it on the same day"
                : tooEasy.Contains(word) ? "differs by a single letter from the word of the day before"
                : null
            where mistake != null
            select new ContentProblem(path, line + 1, Rule, $"'{word}' {mistake}");
    }
}
