using System.Collections.Concurrent;
using System.Xml;
using System.Xml.Linq;
using SkiaSharp;

namespace Studio.Engine;

/// <summary>
/// Named styles from one file: colours, surfaces, texts, particles. A style inherits everything it doesn't set from its base. A feature's own style
/// sheet extends the game's.
/// </summary>
public sealed class StyleSheet
{
    private const int DeepestBase = 16;
    private readonly Dictionary<(Type, string), object> _styles = [];
    private readonly ConcurrentDictionary<(object, string), object> _variants = [];
    private readonly IReadOnlyDictionary<string, Type> _kinds;
    private readonly StyleSheet? _below;
    private readonly List<LayoutProblem> _problems = [];

    /// <summary>Reads a style sheet. The kinds map element names to style types.</summary>
    public StyleSheet(string file, IReadOnlyDictionary<string, Type> kinds) : this(file, kinds, null) { }

    /// <summary>Reads a sheet that extends and overrides another one.</summary>
    public StyleSheet(string file, StyleSheet below) : this(file, below._kinds, below) { }

    private StyleSheet(string file, IReadOnlyDictionary<string, Type> kinds, StyleSheet? below)
    {
        (File, _kinds, _below) = (file, kinds, below);
        try
        {
            Read(XDocument.Load(file, LoadOptions.SetLineInfo).Root!);
        }
        catch (XmlException e)
        {
            _problems.Add(new LayoutProblem(file, e.LineNumber, e.Message));
            Read(WholeLines());
        }
        catch (IOException e)
        {
            _problems.Add(new LayoutProblem(file, 1, e.Message));
        }
    }

    public string File { get; }

    /// <summary>The mistakes in the file, with line numbers.</summary>
    public IReadOnlyList<LayoutProblem> Problems => _problems;

    /// <summary>Returns a style by name. If a damaged file has lost it, returns a plain one.</summary>
    public T Get<T>(string name) where T : notnull => Find(typeof(T), name) switch
    {
        T style => style,
        _ when IsDamaged => Activator.CreateInstance<T>(),
        _ => throw new KeyNotFoundException($"There is no {typeof(T).Name} named '{name}'."),
    };

    /// <summary>Returns all styles of a kind, in the order of the file.</summary>
    public IEnumerable<T> All<T>() => _styles.Values.OfType<T>();

    public object? Find(Type type, string name) => _styles.GetValueOrDefault((type, name)) ?? _below?.Find(type, name);

    public bool Knows(Type type) => _kinds.Values.Contains(type);

    /// <summary>Returns a copy of a style with some members changed. The same changes return the same object.</summary>
    public object Vary(object style, IReadOnlyCollection<KeyValuePair<string, string>> changes) =>
        _variants.GetOrAdd((style, string.Join(';', changes.Select(c => $"{c.Key}={c.Value}"))), _ => Make(style.GetType(), style, changes));

    private bool IsDamaged => _problems.Count > 0 || _below is { IsDamaged: true };

    private void Read(XElement root)
    {
        foreach (var element in root.Elements())
        {
            string name = (string?)element.Attribute("name") ?? "";
            try
            {
                var type = TypeOf(element);
                _styles.Add((type, name), type == typeof(SKColor) ? new ValueReader(this, null).Read((string?)element.Attribute("value") ?? "", type)! : Make(root, element, type, 0));
            }
            catch (Exception e) when (e is FormatException or ArgumentException)
            {
                _problems.Add(new LayoutProblem(File, ((IXmlLineInfo)element).LineNumber, $"{name}: {e.Message}"));
            }
        }
    }

    /// <summary>Recovers what it can from a damaged file: every style that is complete on one line.</summary>
    private XElement WholeLines()
    {
        var root = new XElement("Styles");
        foreach (string line in System.IO.File.ReadLines(File))
        {
            try
            {
                root.Add(XElement.Parse(line));
            }
            catch (XmlException)
            {
                // The damaged part, or a line between two styles.
            }
        }

        return root;
    }

    private Type TypeOf(XElement element) => element.Name.LocalName == "Color" ? typeof(SKColor)
        : _kinds.GetValueOrDefault(element.Name.LocalName) ?? throw new FormatException($"<{element.Name.LocalName}> is not a style type");

    private object Make(XElement root, XElement element, Type type, int depth)
    {
        object? above = null;
        if ((string?)element.Attribute("base") is { } name)
        {
            if (depth > DeepestBase)
            {
                throw new FormatException("Its base styles form a cycle");
            }

            var own = root.Elements(element.Name).FirstOrDefault(e => e != element && (string?)e.Attribute("name") == name);
            above = own is not null ? Make(root, own, type, depth + 1) : _below?.Find(type, name) ?? throw new FormatException($"Its base '{name}' does not exist");
        }

        return Make(type, above, element.Attributes().Where(a => a.Name.LocalName != "base").Select(a => KeyValuePair.Create(a.Name.LocalName, a.Value)));
    }

    private object Make(Type type, object? above, IEnumerable<KeyValuePair<string, string>> values)
    {
        object style = Activator.CreateInstance(type)!;
        var setter = MemberSetter.Of(type);
        foreach (string member in above is null ? [] : setter.Names)
        {
            setter.Set(style, member, setter.Get(above!, member));
        }

        var reader = new ValueReader(this, null);
        foreach (var (name, value) in values)
        {
            var memberType = setter.TypeOf(name) ?? throw new FormatException($"{type.Name} has no member '{name}', only {string.Join(", ", setter.Names)}");
            setter.Set(style, name, reader.Read(value, memberType));
        }

        return style;
    }
}
