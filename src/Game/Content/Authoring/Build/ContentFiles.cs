/*
 * Yields at most one error for each file in the content folder whose extension has capitals or
 * whose place is wrong, by splitting its relative path into parts that FindMistake tests.
 */
using System.Text.RegularExpressions;

namespace Studio.Game;

/// <summary>Finds files in the content folder that the build would ignore.</summary>
public static partial class ContentFiles
{
    private const string Rule = "File";

    public static IEnumerable<ContentProblem> Check(string contentFolder)
    {
        foreach (var file in FileUtils.GatherFiles(new DirectoryInfo(contentFolder)))
        {
            string[] path = Path.GetRelativePath(contentFolder, file.FullName).Split(Path.DirectorySeparatorChar);
            if (FindMistake(path, file.Extension) is { } mistake)
            {
                yield return new ContentProblem(file.FullName, 1, Rule, mistake);
            }
        }
    }

    private static string? FindMistake(string[] path, string ending)
    {
        string name = path[^1].Split('.')[0];
        // The first case that fits decides, so the order matters: Texts/en-US/General.TXT is
        // reported for its extension only, and the glossary must pass before the rule for Texts
        // would refuse it.
        return ending != ending.ToLowerInvariant() ? $"The file extension must be {ending.ToLowerInvariant()}"
            : path is ["Texts", "glossary.md"] ? null
            : path[0] == "Texts" ? (path.Length == 3 && Language().IsMatch(path[1]) && ending == ".txt" ? null : "Texts must be in Texts/LANGUAGE/SHEET.txt, such as Texts/en-US/General.txt")
            : ending == ".txt" && Enum.TryParse<LocalizationSheet>(name, ignoreCase: true, out _) ? $"The texts of the sheet {name} belong in Texts/en-US"
            : null;
    }

    [GeneratedRegex("^[a-z]{2}(-[A-Z]{2})?$")]
    private static partial Regex Language();
}
