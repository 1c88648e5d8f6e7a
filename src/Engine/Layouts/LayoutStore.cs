using System.Xml;
using System.Xml.Linq;

namespace Studio.Engine;

/// <summary>The app's layouts. Each file is read once into an inactive template, and every use is a copy of it.</summary>
public sealed class LayoutStore(EngineApp app, AssetFolder folder, ValueReader reader)
{
    internal const string WidgetFolder = "UI/Widgets/";
    private readonly Dictionary<string, SceneObject?> _templates = [];
    private readonly Dictionary<string, XElement?> _files = [];
    private readonly Dictionary<string, ValueReader> _readers = [];
    private ILookup<string, string>? _paths;
    private int _logged;

    internal EngineApp App => app;

    /// <summary>The classes that layouts can name.</summary>
    public LayoutTypes Types { get; init; } = new();

    /// <summary>All mistakes in the layouts read so far.</summary>
    public List<LayoutProblem> Problems { get; } = [];

    /// <summary>
    /// Returns the inactive template of a layout. Its fields can be read and set, but it is never shown. Null if there is no such file.
    /// </summary>
    public SceneObject? Template(string name)
    {
        if (_templates.TryGetValue(name, out var known))
        {
            return known;
        }

        SceneObject? template = null;
        if (Parse(name) is { } root)
        {
            var scope = new LayoutScope(null, null);
            template = new LayoutBuilder(this, name, Problems, null).Build(root, scope, name[(name.LastIndexOf('/') + 1)..]);
            scope.Finish(message => Problems.Add(new LayoutProblem(PathOf(name), 1, message)));
            LogProblems();
        }

        return _templates[name] = template;
    }

    /// <summary>Creates a copy of a layout in the scene, under a parent or at the root. Returns null if there is no such layout.</summary>
    public SceneObject? Create(string name, SceneObject? parent = null) => Template(name)?.Clone(parent, app.Scene);

    /// <summary>Creates a copy of a layout in the scene and returns the component of its class.</summary>
    public T Create<T>(string name, SceneObject? parent = null) where T : class =>
        (Create(name, parent) ?? throw new FileNotFoundException($"There is no layout '{name}'.")).GetComponent<T>()
        ?? throw new InvalidOperationException($"The layout '{name}' has no {typeof(T).Name} on its root.");

    public bool Exists(string name) => _templates.GetValueOrDefault(name) is not null || folder.Find(name, ".xml") is not null;

    /// <summary>Returns the path of the layout with this name in any folder. Null if there is none, or more than one.</summary>
    public string? FindByName(string name) => (_paths ??= folder.Names("UI", ".xml").ToLookup(path => path[(path.LastIndexOf('/') + 1)..]))[name] switch
    {
        var found when found.Count() == 1 => found.First(),
        _ => null,
    };

    /// <summary>Returns true for elements that are plain objects. The different names only help the reader.</summary>
    internal static bool IsPlain(string type) => type is "Object" or "Dialog" or "Screen" or "Slot";

    /// <summary>Returns the styles for a folder's layouts: those of its Styles.xml, on top of those of its parent folders.</summary>
    public StyleSheet StylesOf(string folderName) => ReaderOf(folderName).Styles!;

    /// <summary>
    /// Returns the layout that an element refers to: a file in the same folder, a common widget or, with dots, a path below UI, as in
    /// "RankingChallenge.Row". Null if the element is a class. A file can't hide a class that isn't its own.
    /// </summary>
    internal string? WidgetOf(string type, string user)
    {
        if (IsPlain(type))
        {
            return null;
        }

        if (type.Contains('.'))
        {
            string path = "UI/" + type.Replace('.', '/');
            return Parse(path, mayBeMissing: true) is null ? null : path;
        }

        string beside = user[..(user.LastIndexOf('/') + 1)] + type;
        if (beside != user && Parse(beside, mayBeMissing: true) is { } root && (Types.Find(type) is null || (string?)root.Attribute("class") == type))
        {
            return beside;
        }

        string common = WidgetFolder + type;
        return common != user && Parse(common, mayBeMissing: true) is not null ? common : null;
    }

    internal ValueReader ReaderOf(string folderName)
    {
        if (folderName is "UI" or "")
        {
            return reader;
        }

        if (!_readers.TryGetValue(folderName, out var known))
        {
            known = ReaderOf(folderName[..Math.Max(0, folderName.LastIndexOf('/'))]);
            if (folder.Find(folderName + "/Styles", ".xml") is { } file)
            {
                var styles = new StyleSheet(file, known.Styles!);
                Report(styles.Problems);
                known = new ValueReader(styles, app.Sprites);
            }

            _readers[folderName] = known;
        }

        return known;
    }

    internal string PathOf(string name) => Path.Combine("assets", name + ".xml");

    internal XElement? Parse(string name, bool mayBeMissing = false)
    {
        if (_files.TryGetValue(name, out var known))
        {
            return known;
        }

        string? file = folder.Find(name, ".xml");
        if (file is null)
        {
            if (!mayBeMissing)
            {
                app.Log.Error($"The layout '{name}' is missing");
                return null;
            }

            return _files[name] = null;
        }

        try
        {
            return _files[name] = XDocument.Load(file, LoadOptions.SetLineInfo).Root;
        }
        catch (XmlException e)
        {
            Report([new LayoutProblem(PathOf(name), e.LineNumber, e.Message)]);
            return _files[name] = null;
        }
    }

    private void Report(IEnumerable<LayoutProblem> problems)
    {
        Problems.AddRange(problems);
        LogProblems();
    }

    private void LogProblems()
    {
        for (; _logged < Problems.Count; _logged++)
        {
            app.Log.Error(Problems[_logged].ToString());
        }
    }
}
