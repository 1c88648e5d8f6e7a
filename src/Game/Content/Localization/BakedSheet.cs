/*
 * Turns the text of a sheet into phrases, line by line. Unusable lines are logged and skipped, so
 * one mistake doesn't lose the rest.
 */
namespace Studio.Game;

/// <summary>The text format of a sheet. Each line contains a key, an equals sign and the text.</summary>
public static class BakedSheet
{
    private static readonly Logger _log = Logger.For(typeof(BakedSheet));

    public static LocalizationSheetSet Parse(string sheetName, string text)
    {
        var sheet = new LocalizationSheetSet();
        foreach (string line in text.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            // Only the first equals sign separates, so "a=b=c" has the text "b=c".
            int end = line.IndexOf('=');
            if (end < 0)
            {
                _log.Warn($"Couldn't find = delim in localization sheet {sheetName} line was {line}");
                continue;
            }

            string key = LocalizationManager.FormatKey(line[..end].Trim());
            // Checked after formatting, so differently written keys that FormatKey makes equal are
            // duplicates. The first one wins.
            if (sheet.Phrases.ContainsKey(key))
            {
                _log.Warn($"Duplicate localization key detected {key}");
                continue;
            }

            sheet.Phrases[key] = line[(end + 1)..];
        }

        return sheet;
    }
}
