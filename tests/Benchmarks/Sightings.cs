/*
 * Keeps a count for each pair of group and name, starting with everything that is expected to
 * appear. The constructor collects the expected names from the game's types by reflection and from
 * its English text files, and enters them with zero. Players then add what they see, and at the
 * end the counts are printed, with names still at zero listed as never seen. A lock guards the
 * counts while they are changed.
 */
using System.Reflection;
using System.Text.RegularExpressions;
using Studio.Game;

namespace Studio.Benchmarks;

/// <summary>Counts how often players have seen each thing that the game can show. Several players add to it at the same time.</summary>
internal sealed class Sightings
{
    /// <summary>
    /// Sorted by group, then name, which also sets the order of the printout. Zero means expected
    /// but not seen. Changed only under a lock on itself.
    /// </summary>
    private readonly SortedDictionary<(string Group, string Name), int> _counts = [];
    /// <summary>
    /// Filled only by the constructor and just read afterwards, so it needs no lock. The first
    /// matching pattern wins.
    /// </summary>
    private readonly List<(Regex Text, string Key)> _reminders = [];

    public Sightings()
    {
        var types = typeof(MainGame).Assembly.GetTypes().Where(type => type is { IsAbstract: false, IsGenericType: false }).ToList();
        Expect("dialog", types.Where(type => type.IsSubclassOf(typeof(BaseDialog))).Select(type => type.Name));
        Expect("screen", types.Where(type => type.IsSubclassOf(typeof(ScreenView))).Select(type => type.Name));
        Expect("button at home", types.Where(type => type.IsSubclassOf(typeof(BaseHUDButton))).Select(type => type.Name));
        // Compares the name of the direct base type, so deeper descendants aren't included.
        Expect("end of a match", types.Where(type => type.BaseType?.Name == "MatchEndPart").Select(type => type.Name));
        // Cards are public static fields, so their values can be read without an instance.
        Expect("card", types.Where(type => type.IsSubclassOf(typeof(GameFeature)) || type.Name == "ScoreEventKind").SelectMany(type => type.GetFields(BindingFlags.Static | BindingFlags.Public))
            .Where(field => field.FieldType == typeof(CarouselItemType)).Select(field => ((CarouselItemType)field.GetValue(null)!).Name));
        string texts = Path.Combine(FindRepository(), "content", "Texts", "en-US");
        // Leaves out titles, since a reminder is recognised by its body.
        var lines = Directory.GetFiles(texts, "Notifications*.txt").SelectMany(File.ReadAllLines).Where(line => !line.Contains("_title=", StringComparison.Ordinal))
            .Concat(File.ReadLines(Path.Combine(texts, "General.Matches.txt")).Where(line => line.StartsWith("bot_", StringComparison.Ordinal) && line.Contains("_body", StringComparison.Ordinal)));
        // Splits at the first equals sign only, so the text may contain more of them. Lines
        // without one are dropped.
        foreach (string[] parts in lines.Select(line => line.Split('=', 2)).Where(parts => parts.Length == 2))
        {
            // Turns placeholders into wildcards: "Hi {name}!" matches "Hi Ann!". Escape puts a
            // backslash before the opening brace but not the closing one, hence the odd pattern.
            _reminders.Add((new Regex("^" + Regex.Replace(Regex.Escape(parts[1]), @"\\\{.*?}", ".*") + "$"), parts[0]));
            Expect("reminder", [parts[0]]);
        }
    }

    /// <summary>Registers names, so that those which never come up are listed, too.</summary>
    public void Expect(string group, IEnumerable<string> names)
    {
        lock (_counts)
        {
            foreach (string name in names)
            {
                // Leaves an existing count as it is, so a name may be registered twice.
                _counts.TryAdd((group, name), 0);
            }
        }
    }

    public void Add(string group, string name)
    {
        lock (_counts)
        {
            // Names that nobody registered are accepted and start at 1.
            _counts[(group, name)] = _counts.GetValueOrDefault((group, name)) + 1;
        }
    }

    /// <summary>Counts a reminder, which is identified by its text.</summary>
    public void AddReminder(string text) => Add("reminder", _reminders.Find(known => known.Text.IsMatch(text)).Key ?? text);

    /// <summary>Prints all counts by group: the most frequent names first, then those that never came up.</summary>
    public void Tell()
    {
        // Takes no lock, so call it only after the players have stopped adding.
        foreach (var group in _counts.GroupBy(count => count.Key.Group))
        {
            Console.WriteLine($"\n{group.Key}: {group.Count(count => count.Value > 0)} of {group.Count()} kinds");
            // The sort is stable, so names with equal counts stay in alphabetical order.
            foreach (var (key, count) in group.Where(count => count.Value > 0).OrderByDescending(count => count.Value))
            {
                Console.WriteLine($"{count,6} {key.Name}");
            }

            Console.WriteLine("     - " + string.Join(", ", group.Where(count => count.Value == 0).Select(count => count.Key.Name)));
        }
    }

    private static string FindRepository()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        // Climbs from the program's folder to the one that contains Game.slnx, so the program must
        // run from somewhere below it.
        while (!File.Exists(Path.Combine(folder.FullName, "Game.slnx")))
        {
            folder = folder.Parent!;
        }

        return folder.FullName;
    }
}
