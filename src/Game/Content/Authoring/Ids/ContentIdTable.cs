using System.Globalization;
using System.Text;

namespace Studio.Game;

/// <summary>
/// The file with the ids of all template names, one per line. A name keeps its id forever, even if the template is removed, because player records
/// and the game's code refer to templates by id. The last line contains the number of names, so that lost lines are detected.
/// </summary>
public sealed class ContentIdTable
{
    private readonly string _path;
    private readonly Dictionary<string, int> _ids = new(StringComparer.Ordinal);
    private readonly List<string> _newNames = [];
    private int _highest;

    /// <summary>Reads the table. Throws a <see cref="ContentException"/> if a line is invalid or if a name or id is used twice.</summary>
    public ContentIdTable(string path)
    {
        _path = path;
        var names = new Dictionary<int, string>();
        var problems = new List<ContentProblem>();
        string[] lines = File.Exists(path) ? File.ReadAllLines(path) : throw new ContentException(new ContentProblem(path, 1, "Ids", "The id table is missing"));
        int count = lines is [.., ['#', ..]] ? lines.Length - 1 : lines.Length;
        if (count < lines.Length && lines[^1] != CountLine(count))
        {
            problems.Add(new ContentProblem(path, lines.Length, "Ids", $"There are {count} names, which doesn't match the last line, so somebody added or removed a line by hand. Restore the file from the repository"));
        }

        for (int i = 0; i < count; i++)
        {
            string[] fields = lines[i].Split('\t');
            string? mistake =
                fields.Length != 2 || !int.TryParse(fields[1], NumberStyles.None, CultureInfo.InvariantCulture, out int id) || id == 0 ? "Each line must contain a name, a tab and an id"
                : !names.TryAdd(id, fields[0]) ? $"{names[id]} already has the id {id}"
                : !_ids.TryAdd(fields[0], id) ? $"{fields[0]} already has the id {_ids[fields[0]]}"
                : null;
            if (mistake != null)
            {
                problems.Add(new ContentProblem(path, i + 1, "Ids", mistake));
            }
        }

        if (problems.Count > 0)
        {
            throw new ContentException(problems);
        }

        _highest = names.Keys.DefaultIfEmpty().Max();
    }

    public IReadOnlyDictionary<string, int> Ids => _ids;

    /// <summary>The names added since the table was read or saved.</summary>
    public IReadOnlyList<string> NewNames => _newNames;

    /// <summary>Returns the id of a name. New names get an id higher than all others ever assigned.</summary>
    public int GetOrAdd(string name)
    {
        if (!_ids.TryGetValue(name, out int id))
        {
            _ids[name] = id = ++_highest;
            _newNames.Add(name);
        }

        return id;
    }

    public void Save()
    {
        var lines = _ids.OrderBy(entry => entry.Value).Select(entry => string.Create(CultureInfo.InvariantCulture, $"{entry.Key}\t{entry.Value}\n"));
        GameFile.WriteWhole(_path, Encoding.UTF8.GetBytes(string.Concat(lines) + CountLine(_ids.Count) + "\n"));
        _newNames.Clear();
    }

    private static string CountLine(int count) => string.Create(CultureInfo.InvariantCulture, $"# {count} names");
}
