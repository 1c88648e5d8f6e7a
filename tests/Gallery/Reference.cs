/*
 * Builds Markdown from three sources: reflection over the engine's types, the summaries in the
 * engine's XML documentation, and the layout files that a headless app finds. Write keeps the
 * handwritten part of the document and replaces the rest with the result of Make. Make puts the
 * elements and styles first, then the widgets and clips, which need the app's assets. AddMembers
 * formats the members of elements and styles alike, while IsKept decides by experiment which
 * members of a component are listed.
 */
using System.Reflection;
using System.Text;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using SkiaSharp;
using Studio.Engine;
using Studio.Game;

namespace Studio.Gallery;

/// <summary>
/// Generates the second half of docs/layouts.md from the code and the layouts: all elements with their attributes, the widgets with their parts, the
/// styles and the clips.
/// </summary>
public static partial class Reference
{
    /// <summary>
    /// Separates the handwritten text from the generated text. Write searches for exactly this
    /// string, so after a change here the next run would find no mark in an existing document and
    /// append a second generated part below the old one.
    /// </summary>
    private const string Mark = "<!-- What follows is written by: dotnet run --project tests/Gallery -- --reference -->";

    /// <summary>Components that layouts set through attributes, or never use directly.</summary>
    private static readonly HashSet<Type> Said = [typeof(CanvasGroup), typeof(InputMarks), typeof(LayoutItem), typeof(Mask), typeof(PictureBoundary), typeof(RecyclingCell), typeof(SortingOverride)];

    /// <summary>
    /// Needs an existing layouts.md. Text before the mark stays as it is, and everything after it
    /// is lost.
    /// </summary>
    public static void Write()
    {
        string file = Path.Combine(AssetFolder.Locate("docs"), "layouts.md");
        string text = File.ReadAllText(file);
        int end = text.IndexOf(Mark, StringComparison.Ordinal);
        // Without a mark, the whole text counts as handwritten and the generated part goes below
        // it after a blank line. Make runs before the file is opened for writing, so an exception
        // in it leaves the document unchanged.
        File.WriteAllText(file, (end < 0 ? text.TrimEnd() + "\n\n" : text[..end]) + Mark + "\n\n" + Make());
        Console.WriteLine(file);
    }

    private static string Make()
    {
        using var app = new EngineApp(new HeadlessHost(108, 192));
        app.Layouts.Types.Add(typeof(EntityTemplate).Assembly);
        var text = new StringBuilder(MakeElements());
        AddWidgets(text, app);
        text.Append("## Clips\n\nA track lists `time value easing`. Its names: ");
        // Each value of ClipProperty needs a summary in the XML documentation, because Short fails
        // on an empty text.
        text.AppendJoin(", ", Enum.GetValues<ClipProperty>().Select(p => $"`{Camel(p.ToString())}` ({Short(Summary(typeof(ClipProperty), typeof(ClipProperty).GetField(p.ToString())))})"));
        text.Append(".\n\nEvery object can play: ");
        text.AppendJoin(", ", Root("UI/Clips", app).Elements().Select(clip => $"`{(string?)clip.Attribute("name")}`"));
        return text.Append(".\n").ToString();
    }

    /// <summary>Returns the part that depends only on the engine's code.</summary>
    public static string MakeElements()
    {
        var text = new StringBuilder();
        AddElements(text);
        text.Append("## Styles\n\n");
        foreach (var type in new[] { typeof(SurfaceStyle), typeof(TextStyle), typeof(ParticleStyle) })
        {
            // The element name comes from the class name without "Style": SurfaceStyle gives
            // "Surface", and ParticleStyle gives "Particle", which becomes "Particles".
            text.Append($"**`<{type.Name[..^"Style".Length].Replace("Particle", "Particles")}>`** {Summary(type, null)}\n\n");
            // GetMembers returns methods and constructors too. AddMembers casts whatever isn't a
            // field to PropertyInfo, so this filter must let only fields and properties through.
            AddMembers(text, type.GetMembers(BindingFlags.Instance | BindingFlags.Public).Where(m => MemberSetter.Of(type).TypeOf(m.Name) is not null));
        }

        return text.ToString();
    }

    private static void AddElements(StringBuilder text)
    {
        text.Append("## Elements\n\n");
        // The properties declared by Graphic are listed once here and left out of the single
        // elements below. A Picture serves as the sample on which IsKept tries them.
        AddMembers(text, typeof(Graphic).GetProperties().Where(p => p.DeclaringType == typeof(Graphic) && IsKept(new Picture(), p)), "Everything that shows something has");
        // Ordinal sorting makes the order independent of the computer's language, so repeated runs
        // give the same document.
        foreach (var type in typeof(Component).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Component)) && !type.IsAbstract && !Said.Contains(type)).OrderBy(NameOf, StringComparer.Ordinal))
        {
            // Needs a constructor without parameters in every listed component. The members of a
            // type share this sample, so IsKept tries each one on an object that earlier checks
            // have already changed.
            var sample = (Component)Activator.CreateInstance(type)!;
            var members = type.GetMembers(BindingFlags.Instance | BindingFlags.Public)
                .Where(m => m is FieldInfo or PropertyInfo && m.DeclaringType != typeof(Component) && m.DeclaringType != typeof(Graphic) && IsKept(sample, m)).ToArray();
            // An element with nothing to set is left out entirely, including its summary.
            if (members.Length > 0)
            {
                text.Append($"**`<{NameOf(type)}>`** {Summary(type, null)}\n\n");
                AddMembers(text, members);
            }
        }
    }

    private static string NameOf(Type type) => type.GetCustomAttribute<LayoutNameAttribute>()?.Name ?? type.Name;

    private static void AddWidgets(StringBuilder text, EngineApp app)
    {
        text.Append("## Widgets\n\n| widget | class | parts |\n| --- | --- | --- |\n");
        foreach (string name in app.Assets.Names("UI/Widgets", ".xml"))
        {
            var root = Root(name, app);
            // A part is known by its id, or by its name if it has no id. Elements with neither are
            // skipped, as are records, clips and nested "Part" elements, whatever their names. The
            // root isn't among its own descendants.
            var parts = root.Descendants().Select(e => (Name: (string?)e.Attribute("id") ?? (string?)e.Attribute("name"), Kind: e.Name.LocalName)).Where(part => part.Name is not null && part.Kind is not ("Record" or "Clip" or "Part"));
            text.Append($"| `{name[(name.LastIndexOf('/') + 1)..]}` | {(string?)root.Attribute("class")} | {string.Join(", ", parts.Select(part => $"{part.Name} ({part.Kind})"))} |\n");
        }

        text.Append('\n');
    }

    /// <summary>
    /// Writes members with a summary on a line each, and gathers those without one in a single last
    /// line. The members must be fields or properties.
    /// </summary>
    private static void AddMembers(StringBuilder text, IEnumerable<MemberInfo> members, string? head = null)
    {
        if (head is not null)
        {
            text.Append(head).Append(":\n\n");
        }

        var clear = new List<string>();
        foreach (var member in members.Where(m => m.Name != "Name"))
        {
            var type = member is FieldInfo field ? field.FieldType : ((PropertyInfo)member).PropertyType;
            string meaning = Summary(member.DeclaringType!, member);
            string name = $"`{Camel(member.Name)}` ({Kind(type)})";
            if (meaning.Length > 0)
            {
                text.Append($"- {name}: {Short(meaning)}\n");
            }
            else
            {
                clear.Add(name);
            }
        }

        // Both cases end with a blank line, so that the next heading or element doesn't run into
        // the list.
        text.Append(clear.Count > 0 ? $"- {string.Join(", ", clear)}\n\n" : "\n");
    }

    /// <summary>Returns true if layouts can set a member. It must be writable in a layout, and copied when an object is cloned.</summary>
    private static bool IsKept(Component sample, MemberInfo member)
    {
        var setter = MemberSetter.Of(sample.GetType());
        if (setter.TypeOf(member.Name) is not { } type || Kind(type).Length == 0)
        {
            return false;
        }

        // Parts and methods are accepted by their type alone, without the trial below.
        if (LayoutScope.HoldsParts(type) || type == typeof(LayoutCall))
        {
            return true;
        }

        try
        {
            // Gives the member a value other than its current one where Other knows one, then asks
            // whether that member is kept. This changes the sample for good.
            setter.Set(sample, member.Name, Other(setter.Get(sample, member.Name), type));
            return KeptMembers.Keeps(sample, member.Name);
        }
        catch (TargetInvocationException)
        {
            // Reflection wraps an exception thrown by a setter, getter or constructor in this
            // type. Such a member is left out of the document; other exceptions end the run.
            return false;
        }
    }

    /// <summary>
    /// Derives a changed value from the current one. Floats above 0 and up to 1 are halved, so they
    /// stay in that range: 1 gives 0.5. Outside it 0.25 is added, so 0 gives 0.25 and 2 gives 2.25,
    /// while NaN gives 1. Other value types are built from a single float if they have such a
    /// constructor, so a Vector2 becomes (0.75, 0.75). Whatever is left comes back unchanged.
    /// </summary>
    private static object? Other(object? value, Type type) => value switch
    {
        bool b => !b,
        int i => i + 1,
        float f => f is > 0 and <= 1 ? f / 2 : float.IsNaN(f) ? 1f : f + 0.25f,
        double d => d + 1,
        string s => s + "x",
        SKColor => SKColors.Red,
        Enum e => Enum.GetValues(type).Cast<object>().FirstOrDefault(other => !other.Equals(e)),
        null when type == typeof(string) => "x",
        _ when type.IsValueType && Nullable.GetUnderlyingType(type) is null => type.GetConstructors().Where(c => c.GetParameters() is [{ ParameterType: var t }] && t == typeof(float)).Select(c => c.Invoke([0.75f])).FirstOrDefault() ?? value,
        _ => value,
    };

    /// <summary>Returns the format of a value in a layout, or an empty string if it can't be written there.</summary>
    private static string Kind(Type type)
    {
        // An optional value is described like the value itself, so "float?" gives "number".
        type = Nullable.GetUnderlyingType(type) ?? type;
        // The order matters: bool is a primitive type too, so it must be tested before "number".
        // Arrays take the format of their items, so float[] gives "list: number", and an array of
        // items without a format gives an empty string, which makes IsKept reject the member.
        return type == typeof(string) ? "text"
            : type == typeof(bool) ? "true or false"
            : type.IsEnum ? string.Join(", ", Enum.GetNames(type).Select(Camel))
            : type == typeof(SKColor) ? "colour"
            : type == typeof(Sprite) ? "picture"
            : type == typeof(LayoutCall) ? "method"
            : type == typeof(Curve) ? "curve"
            : type == typeof(Insets) ? "1, 2 or 4 numbers"
            : type.Name is "Vector2" ? "2 numbers" : type.Name is "Vector3" ? "3 numbers" : type == typeof(SKRect) ? "4 numbers"
            : type.Name.EndsWith("Style", StringComparison.Ordinal) ? "style"
            : type.IsPrimitive ? "number"
            : LayoutScope.HoldsParts(type) ? "part"
            : type.IsArray && Kind(type.GetElementType()!) is { Length: > 0 } item ? $"list: {item}" : "";
    }

    private static XElement Root(string name, EngineApp app) => XDocument.Load(app.Assets.Find(name, ".xml")!).Root!;

    /// <summary>
    /// The name must have at least one character.
    /// </summary>
    private static string Camel(string name) => char.ToLowerInvariant(name[0]) + name[1..];

    private static string Short(string text) => Camel(text).TrimEnd('.');

    /// <summary>
    /// Maps documentation ids such as "T:" or "P:" plus the full name to plain text. The XML file
    /// must lie beside the program, or the class can't be initialized.
    /// </summary>
    private static readonly Dictionary<string, string> Summaries = XDocument.Load(Path.Combine(AppContext.BaseDirectory, "Studio.Engine.xml")).Descendants("member")
        .ToDictionary(member => (string)member.Attribute("name")!, member => Plain(member.Element("summary")));

    /// <summary>
    /// The prefix follows the ids of C# documentation: T for types, F for fields, which include
    /// enum values, and P for properties. Without an entry the result is an empty string.
    /// </summary>
    private static string Summary(Type type, MemberInfo? member) =>
        Summaries.GetValueOrDefault(member is null ? $"T:{type.FullName}" : $"{(member is FieldInfo ? 'F' : 'P')}:{type.FullName}.{member.Name}", "");

    /// <summary>
    /// References become the last part of their name in backquotes. The parameter list is cut off
    /// first because its types contain dots too: "M:A.B.Run(System.Int32)" gives "Run". Line breaks
    /// and indentation shrink to single spaces, so the text fits on one line of a list.
    /// </summary>
    private static string Plain(XElement? summary) => summary is null ? "" : Blanks().Replace(string.Concat(summary.Nodes().Select(node =>
        node is XElement { Name.LocalName: "see" } see ? $"`{((string?)see.Attribute("cref"))?.Split('(')[0].Split('.')[^1]}`" : node is XText t ? t.Value : ((XElement)node).Value)), " ").Trim();

    [GeneratedRegex(@"\s+")]
    private static partial Regex Blanks();
}
