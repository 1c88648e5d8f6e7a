namespace Studio.Game;

/// <summary>Checks that the game provides a value for each placeholder. Otherwise players would see the placeholder's name.</summary>
public sealed class Placeholders : ContentRule
{
    /// <summary>Placeholders that are only used by older versions of the game.</summary>
    private static readonly string[] _older = ["placeNum", "month", "total"];

    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts)
    {
        // The code contains the names of the placeholders next to their values.
        string sources = Path.Combine(GameApp.Current.Assets.Root, "..", "src", "Game");
        var wanted = texts.EnglishPlaceholders.ToLookup(found => found.Name, found => found.Place);
        var unknown = wanted.Select(found => found.Key).Except(_older).ToHashSet();
        foreach (string file in Directory.EnumerateDirectories(sources).Where(folder => Path.GetFileName(folder) is not ("bin" or "obj"))
            .SelectMany(folder => Directory.EnumerateFiles(folder, "*.cs", SearchOption.AllDirectories)))
        {
            if (unknown.Count == 0)
            {
                break;
            }

            string code = string.Join('\n', File.ReadLines(file).Where(line => !line.TrimStart().StartsWith("//", StringComparison.Ordinal)));
            unknown.RemoveWhere(name => code.Contains($"\"{name}\"", StringComparison.Ordinal));
        }

        return unknown.SelectMany(name => wanted[name].Select(place => new ContentProblem(place.File.FullName, place.Line, nameof(Placeholders), $"The game provides no value for the placeholder {{{name}}}")));
    }
}
