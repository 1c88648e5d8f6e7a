using System.Xml;
using System.Xml.Linq;

namespace Studio.Engine;

/// <summary>
/// Makes a dormant object tree from a layout file. An element is a component class, a widget (a layout of its own below
/// UI/Widgets), or a plain Object; attributes place it, set members of its components, and name methods that it calls.
/// </summary>
internal sealed partial class LayoutBuilder(LayoutStore store, ValueReader reader, string fileName, List<LayoutProblem> problems)
{
    private readonly Dictionary<string, SceneObject> _slots = [];
    private Placement? _rootPlacement;

    /// <summary>Makes the file's root; a frame passes the scope of the layout that uses it, so that its parts bind there.</summary>
    public SceneObject Build(XElement root, LayoutScope scope, string name)
    {
        var node = BuildElement(root, scope, null);
        node.Name = name;
        return node;
    }

    private SceneObject BuildElement(XElement element, LayoutScope scope, SceneObject? parent)
    {
        string type = element.Name.LocalName;
        string? frame = (string?)element.Attribute("frame");
        var inner = scope;
        SceneObject node;
        Dictionary<string, SceneObject>? slots = null;
        string? className = (string?)element.Attribute("class");
        Component? owner = null;
        if (className is not null)
        {
            owner = MakeComponent(element, className);
        }

        if (owner is not null)
        {
            inner = new LayoutScope(owner, scope);
        }

        Placement? inherited = null;
        if (frame is not null || store.IsWidget(type))
        {
            string file = frame ?? LayoutStore.WidgetFolder + type;
            var used = new LayoutBuilder(store, reader, store.PathOf(file), problems);
            var widgetScope = frame is null ? new LayoutScope(null, scope) : inner;
            node = store.Parse(file) is { } root ? used.Build(root, widgetScope, type) : new SceneObject(type, null);
            slots = used._slots;
            inherited = used._rootPlacement;
            if (frame is null)
            {
                Finish(widgetScope, element);
            }
        }
        else
        {
            node = new SceneObject(type, null);
            if (!LayoutStore.IsPlain(type) && MakeComponent(element, type) is { } component)
            {
                node.AttachDormant(component);
            }
        }

        node.Origin = $"{fileName}({((IXmlLineInfo)element).LineNumber})";
        if (owner is not null)
        {
            node.AttachDormant(owner);
        }

        if (type == "Slot" || element.Attribute("takes") is not null)
        {
            _slots[(string?)element.Attribute("takes") ?? (string?)element.Attribute("name") ?? ""] = node;
        }

        ReadAttributes(element, node, scope, inner, inherited, parent);
        foreach (var child in element.Elements())
        {
            if (child.Name.LocalName == "Record")
            {
                ReadRecord(child, node.Components, inner);
                continue;
            }

            if (child.Name.LocalName == "Clip")
            {
                ReadClip(child, node, inner);
                continue;
            }

            var place = node;
            if (slots is not null)
            {
                string slot = (string?)child.Attribute("slot") ?? "";
                if (!slots.TryGetValue(slot, out place!))
                {
                    Report(child, slot.Length == 0 ? $"<{type}> has no slot for children" : $"<{type}> has no slot '{slot}'");
                    continue;
                }
            }

            place.AddDormantChild(BuildElement(child, inner, place));
        }

        if (owner is not null)
        {
            Finish(inner, element);
        }

        return node;
    }

    private void ReadAttributes(XElement element, SceneObject node, LayoutScope scope, LayoutScope inner, Placement? inherited, SceneObject? parent)
    {
        foreach (var attribute in element.Attributes())
        {
            string name = attribute.Name.LocalName;
            string value = attribute.Value;
            try
            {
                switch (name)
                {
                    case "class" or "frame" or "slot" or "takes":
                        break;
                    case "id":
                        node.Name = value;
                        scope.AddPart(value, node);
                        break;
                    case "name":
                        node.Name = value;
                        break;
                    case "tag":
                        node.Tag = value;
                        break;
                    case "active":
                        node.InitActiveSelf((bool)reader.Read(value, typeof(bool))!);
                        break;
                    case "boundary" when value == "true":
                        node.AttachDormant(new PictureBoundary());
                        break;
                    case "mask":
                        node.AttachDormant(new Mask { Radius = value == "true" ? 0 : (float)reader.Read(value, typeof(float))! });
                        break;
                    case "opacity":
                        GroupOf(node).Alpha = (float)reader.Read(value, typeof(float))!;
                        break;
                    case "order":
                        node.AttachDormant(new SortingOverride { Order = (int)reader.Read(value, typeof(int))! });
                        break;
                    case var _ when name.Contains('.'):
                        SetInside(node, name, value, inner);
                        break;
                    case var _ when Placement.Names.Contains(name):
                        break;
                    default:
                        SetMember(node.Components, name, value, scope, inner);
                        break;
                }
            }
            catch (Exception e) when (e is LayoutException or FormatException)
            {
                Report(attribute, $"{name}: {e.Message}");
            }
        }

        var placement = new Placement(reader, inherited);
        placement.Read(element);
        _rootPlacement = parent is null ? placement : _rootPlacement;
        try
        {
            placement.Apply(node, parent?.LayoutGroup is not null, node.LayoutGroup is not null || node.Graphics.Any(g => g.SizesToContent));
        }
        catch (FormatException e)
        {
            Report(element, e.Message);
        }
    }

    /// <summary>Sets a member of a part inside a widget or frame: `Title.text="…"`.</summary>
    private void SetInside(SceneObject node, string name, string value, LayoutScope inner)
    {
        string[] path = name.Split('.');
        var part = node.Find(path[0]) ?? throw new LayoutException($"There is no part '{path[0]}'");
        if (path[1] == "active")
        {
            part.InitActiveSelf((bool)reader.Read(value, typeof(bool))!);
            return;
        }

        SetMember(part.Components, path[1], value, inner, inner);
    }

    private void SetMember(IReadOnlyList<Component> components, string name, string value, LayoutScope scope, LayoutScope inner)
    {
        // The layout's own class stands last and goes first.
        for (int i = components.Count - 1; i >= 0; i--)
        {
            var component = components[i];
            var setter = MemberSetter.Of(component.GetType());
            if (setter.TypeOf(name) is not { } type)
            {
                continue;
            }

            if (type == typeof(LayoutCall))
            {
                setter.Set(component, name, ReadCall(value, ReferenceEquals(inner.Owner, component) ? scope : inner));
            }
            else if (LayoutScope.HoldsParts(type))
            {
                inner.MarkGiven(name);
                inner.Later(() => setter.Set(component, name, inner.Resolve(value, type)));
            }
            else
            {
                setter.Set(component, name, reader.Read(value, type));
            }

            return;
        }

        throw new LayoutException(components.Count == 0 ? "an Object has no such attribute" : $"{string.Join(", ", components.Select(c => c.GetType().Name))} has no such member");
    }

    private static LayoutCall ReadCall(string text, LayoutScope scope)
    {
        string method = text;
        string? argument = null;
        int open = text.IndexOf('(');
        if (open > 0 && text.EndsWith(')'))
        {
            method = text[..open];
            argument = text[(open + 1)..^1];
        }

        for (var s = scope; s is not null; s = s.Outer)
        {
            if (s.Owner is { } owner && LayoutCall.FindMethod(owner.GetType(), method) is { } found)
            {
                if (argument is not null)
                {
                    if (found.GetParameters().Length == 0)
                    {
                        throw new LayoutException($"{owner.GetType().Name}.{method} takes no argument");
                    }

                    new ValueReader(null, null).Read(argument, found.GetParameters()[0].ParameterType);
                }

                return new LayoutCall { Target = owner, Method = method, Argument = argument };
            }
        }

        throw new LayoutException($"No class here has a method '{method}' with at most one parameter");
    }

    private Component? MakeComponent(XElement element, string name)
    {
        if (store.Types.Find(name) is { } type)
        {
            return (Component)Activator.CreateInstance(type)!;
        }

        Report(element, $"'{name}' is neither a component class nor a widget");
        return null;
    }

    private static CanvasGroup GroupOf(SceneObject node)
    {
        if (node.Group is null)
        {
            node.AttachDormant(new CanvasGroup());
        }

        return node.Group!;
    }

    private void Finish(LayoutScope scope, XElement element) => Try(element, () => scope.Finish(message => Report(element, message)));

    private void Try(XObject place, Action action)
    {
        try
        {
            action();
        }
        catch (Exception e) when (e is LayoutException or FormatException)
        {
            Report(place, e.Message);
        }
    }

    private void Report(XObject place, string message) => problems.Add(new LayoutProblem(fileName, ((IXmlLineInfo)place).LineNumber, message));
}
