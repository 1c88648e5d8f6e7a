using System.Xml;
using System.Xml.Linq;

namespace Studio.Engine;

/// <summary>The app's layouts: each file is read once into a dormant template, and every use is a copy of it.</summary>
public sealed class LayoutStore(EngineApp app, AssetFolder folder, ValueReader reader)
{
    internal const string WidgetFolder = "UI/Widgets/";
    private readonly Dictionary<string, SceneObject?> _templates = [];
    private readonly Dictionary<string, XElement?> _files = [];

    /// <summary>The classes that layouts can name.</summary>
    public LayoutTypes Types { get; init; } = new();

    /// <summary>Everything that was wrong in the layouts read so far.</summary>
    public List<LayoutProblem> Problems { get; } = [];

    /// <summary>The dormant template of a layout: its fields can be read and set, it is never shown. Null when there is no file.</summary>
    public SceneObject? Template(string name)
    {
        if (_templates.TryGetValue(name, out var known))
        {
            return known;
        }

        SceneObject? template = null;
        if (Parse(name) is { } root)
        {
            int before = Problems.Count;
            var scope = new LayoutScope(null, null);
            template = new LayoutBuilder(this, reader, PathOf(name), Problems).Build(root, scope, name[(name.LastIndexOf('/') + 1)..]);
            scope.Finish(message => Problems.Add(new LayoutProblem(PathOf(name), 1, message)));
            foreach (var problem in Problems.Skip(before))
            {
                app.Log.Error(problem.ToString());
            }
        }

        return _templates[name] = template;
    }

    /// <summary>A living copy of a layout, under a parent or at the root of the scene; null when there is no such layout.</summary>
    public SceneObject? Create(string name, SceneObject? parent = null) => Template(name)?.Clone(parent, app.Scene);

    /// <summary>A living copy of a layout, as the component of its class.</summary>
    public T Create<T>(string name, SceneObject? parent = null) where T : class =>
        (Create(name, parent) ?? throw new FileNotFoundException($"There is no layout '{name}'.")).GetComponent<T>()
        ?? throw new InvalidOperationException($"The layout '{name}' has no {typeof(T).Name} on its root.");

    public bool Exists(string name) => _templates.GetValueOrDefault(name) is not null || folder.Find(name, ".xml") is not null;

    /// <summary>True for elements that are a bare object; the names only tell a reader what they are for.</summary>
    internal static bool IsPlain(string type) => type is "Object" or "Dialog" or "Screen" or "Slot";

    internal bool IsWidget(string type) => !IsPlain(type) && Parse(WidgetFolder + type, mayBeMissing: true) is not null;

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
            Problems.Add(new LayoutProblem(PathOf(name), e.LineNumber, e.Message));
            app.Log.Error(Problems[^1].ToString());
            return _files[name] = null;
        }
    }
}
