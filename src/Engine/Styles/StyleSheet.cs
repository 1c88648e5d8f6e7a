using System.Xml;
using System.Xml.Linq;
using SkiaSharp;

namespace Studio.Engine;

/// <summary>
/// The named looks of the game, read from one file: colours, surfaces, texts. A style takes over all that its base says and
/// it does not say itself.
/// </summary>
public sealed class StyleSheet
{
    private readonly Dictionary<(Type, string), object> _styles = [];
    private readonly Dictionary<string, Type> _kinds;
    private readonly List<string> _errors = [];

    /// <summary>Reads a style sheet; the kinds say which element makes which type of style.</summary>
    public StyleSheet(string file, IReadOnlyDictionary<string, Type> kinds)
    {
        File = file;
        _kinds = new Dictionary<string, Type>(kinds);
        try
        {
            Read(XDocument.Load(file, LoadOptions.SetLineInfo).Root!);
        }
        catch (Exception e) when (e is IOException or XmlException)
        {
            _errors.Add($"{file}: {e.Message}");
        }
    }

    public string File { get; }

    /// <summary>What is wrong with the file, with line numbers.</summary>
    public IReadOnlyList<string> Errors => _errors;

    public T Get<T>(string name) where T : notnull => Find(typeof(T), name) is T style ? style : throw new KeyNotFoundException($"There is no {typeof(T).Name} named '{name}'.");

    /// <summary>All styles of a kind, as the file lists them.</summary>
    public IEnumerable<T> All<T>() => _styles.Values.OfType<T>();

    public object? Find(Type type, string name) => _styles.GetValueOrDefault((type, name));

    public bool Knows(Type type) => _kinds.ContainsValue(type);

    private void Read(XElement root)
    {
        var reader = new ValueReader(this, null);
        foreach (var element in root.Elements())
        {
            string name = (string?)element.Attribute("name") ?? "";
            try
            {
                if (element.Name.LocalName == "Color")
                {
                    _styles.Add((typeof(SKColor), name), reader.Read((string?)element.Attribute("value") ?? "", typeof(SKColor))!);
                }
                else if (_kinds.TryGetValue(element.Name.LocalName, out var type))
                {
                    _styles.Add((type, name), Make(root, element, type, reader));
                }
                else
                {
                    throw new FormatException($"<{element.Name.LocalName}> is no kind of style");
                }
            }
            catch (Exception e) when (e is FormatException or ArgumentException)
            {
                _errors.Add($"{File}({((IXmlLineInfo)element).LineNumber}): {name}: {e.Message}");
            }
        }
    }

    private static object Make(XElement root, XElement element, Type type, ValueReader reader)
    {
        var values = new Dictionary<string, string>();
        var above = element;
        for (int depth = 0; above is not null; depth++)
        {
            foreach (var attribute in above.Attributes())
            {
                values.TryAdd(attribute.Name.LocalName, attribute.Value);
            }

            string? baseName = (string?)above.Attribute("base");
            above = baseName is null ? null : root.Elements(element.Name).FirstOrDefault(e => (string?)e.Attribute("name") == baseName)
                ?? throw new FormatException($"Its base '{baseName}' does not exist");
            if (depth > 16)
            {
                throw new FormatException("Its bases form a ring");
            }
        }

        values.Remove("base");
        object style = Activator.CreateInstance(type)!;
        var setter = MemberSetter.Of(type);
        foreach (var (name, value) in values)
        {
            var memberType = setter.TypeOf(name);
            if (memberType is null && name != "name")
            {
                throw new FormatException($"A {element.Name.LocalName} has no '{name}'; it has {string.Join(", ", setter.Names)}");
            }

            if (memberType is not null)
            {
                setter.Set(style, name, reader.Read(value, memberType));
            }
        }

        return style;
    }
}
