using System.Globalization;

namespace Studio.Game;

/// <summary>
/// The file of all template names and their ids. A name keeps its id for ever, also when its template is gone: players' records and
/// the game's code know templates by id.
/// </summary>
public sealed class ContentIdTable
{
    private readonly string _path;
    private readonly Dictionary<string, int> _ids = new(StringComparer.Ordinal);
    private readonly List<string> _newNames = [];
    private int _highest;

    /// <summary>Reads the table. Fails with a <see cref="ContentException"/> on lines that are none and on names and ids that stand there twice.</summary>
    public ContentIdTable(string path)
    {
        _path = path;
        var problems = new List<ContentProblem>();
        var names = new Dictionary<int, string>();
        string[] lines = File.ReadAllLines(path);
        for (int i = 0; i < lines.Length; i++)
        {
            string[] fields = lines[i].Split('\t');
            string? mistake =
                fields.Length != 2 || !int.TryParse(fields[1], NumberStyles.None, CultureInfo.InvariantCulture, out int id) || id == 0
                    ? "A line is a name, a tab and an id"
                : !names.TryAdd(id, fields[0]) ? $"{names[id]} has the id {id} already"
                : !_ids.TryAdd(fields[0], id) ? $"{fields[0]} has the id {_ids[fields[0]]} already"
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

    /// <summary>The names that got their ids since the table was read.</summary>
    public IReadOnlyList<string> NewNames => _newNames;

    public IReadOnlyDictionary<string, int> Ids => _ids;

    /// <summary>The id of a name; a new name gets the next free one.</summary>
    public int GetOrAdd(string name)
    {
        if (!_ids.TryGetValue(name, out int id))
        {
            _ids[name] = id = ++_highest;
            _newNames.Add(name);
        }

        return id;
    }

    /// <summary>Adds the new names to the file.</summary>
    public void Save()
    {
        File.AppendAllLines(_path, _newNames.Select(name => string.Create(CultureInfo.InvariantCulture, $"{name}\t{_ids[name]}")));
        _newNames.Clear();
    }
}
