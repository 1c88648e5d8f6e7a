/*
 * Turns the XML of a layout into a tree of dormant objects. BuildElement works recursively: it
 * makes the element's class, has a nested LayoutBuilder build the frame or widget that it uses,
 * applies the attributes, and then adds records, clips and child objects. A LayoutScope is passed
 * down to resolve parts and method calls, and is finished after its content is built, because a
 * part may be declared after the attribute that refers to it. Nested builders share the problem
 * list and hand back their slots and root placement through fields.
 */
using System.Reflection;
using System.Xml;
using System.Xml.Linq;
using SkiaSharp;

namespace Studio.Engine;

/// <summary>
/// Builds an inactive template from a layout file. An element is a component class, a widget (another layout file) or a plain Object. Attributes
/// place it, set members of its components, and name the methods that it calls.
/// </summary>
/// <param name="store">The layouts that this one can use.</param>
/// <param name="problems">Receives the mistakes found.</param>
/// <param name="user">The builder of the layout that uses this one.</param>
internal sealed partial class LayoutBuilder(LayoutStore store, string layout, List<LayoutProblem> problems, LayoutBuilder? user)
{
    private readonly string _fileName = store.PathOf(layout);
    private readonly ValueReader _reader = store.ReaderOf(layout[..Math.Max(0, layout.LastIndexOf('/'))]);
    /// <summary>The attributes that every element has, apart from those that place it.</summary>
    internal static readonly string[] OwnNames = ["id", "name", "class", "frame", "slot", "takes", "tag", "active", "boundary", "mask", "opacity", "order"];

    /// <summary>
    /// Where the children of an element that uses this layout go, by slot name; the empty name is
    /// for children without a slot attribute. It is filled while this layout is built and read
    /// afterwards by the builder that uses it.
    /// </summary>
    private readonly Dictionary<string, SceneObject> _slots = [];
    private Placement? _rootPlacement;

    /// <summary>The element, in another layout, that uses the layout being built.</summary>
    private XElement? _use;

    /// <summary>Builds the file's root. A frame is passed the scope of the layout that uses it, so that its parts are bound there.</summary>
    public SceneObject Build(XElement root, LayoutScope scope, string name)
    {
        var node = BuildElement(root, scope, null);
        node.Name = name;
        return node;
    }

    private SceneObject BuildElement(XElement element, LayoutScope scope, SceneObject? parent)
    {
        store.App.KeepMoving();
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
            // An element with a class opens a new scope for its content. Without one, or if the
            // class is unknown, the content shares the scope around it.
            inner = new LayoutScope(owner, scope);
        }

        Placement? inherited = null;
        if ((frame ?? store.WidgetOf(type, layout)) is { } file)
        {
            // Must be set before the nested build, which reports a call to a missing method at
            // this element.
            _use = element;
            var used = new LayoutBuilder(store, file, problems, this);
            // A widget gets a scope without an owner, so its calls look for methods in the classes
            // further out. A frame is built in the inner scope, as if its elements were written
            // here.
            var widgetScope = frame is null ? new LayoutScope(null, scope) : inner;
            node = ReadUsed(file, element) is { } root ? used.Build(root, widgetScope, type) : new SceneObject(type, null);
            slots = used._slots;
            inherited = used._rootPlacement;
            if (frame is null)
            {
                // A widget's scope ends here, before this element's attributes are applied. A
                // frame's stays open, because it also takes in the children of this element.
                Finish(widgetScope, element);
                if (owner is not null)
                {
                    inner.AddInsideParts(node);
                }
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

        node.Origin = $"{_fileName}({((IXmlLineInfo)element).LineNumber})";
        if (owner is not null)
        {
            // Attached after the components of the frame or widget, because SetMember and
            // ReadRecord search from the last component and should find the class first.
            node.AttachDormant(owner);
        }

        if (type == "Slot" || element.Attribute("takes") is not null)
        {
            // For example, a Slot without attributes takes the children that name no slot, and
            // takes="footer" makes an element the target for slot="footer". If two elements have
            // the same key, the last one wins.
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
                // Children of a frame or widget go into its slots, not directly below its root.
                // Without a matching slot, the child is reported and skipped with everything in
                // it.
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
            // Comes after the children, because the class may refer to parts declared in them.
            Finish(inner, element);
        }

        return node;
    }

    /// <summary>Returns the root element of a frame or widget. Reports a mistake if the file is missing or uses itself.</summary>
    private XElement? ReadUsed(string file, XElement element)
    {
        // Climbs from this builder to the outermost one. If A uses B and B uses A, the builder of
        // B finds A here; without the check, the builders would nest without end.
        for (var builder = this; builder is not null; builder = builder.User)
        {
            if (builder.Layout == file)
            {
                Report(element, $"'{file}' contains itself");
                return null;
            }
        }

        var root = store.Parse(file, mayBeMissing: true);
        if (root is null && !problems.Exists(p => p.File == store.PathOf(file)))
        {
            Report(element, $"There is no layout '{file}'");
        }

        return root;
    }

    private LayoutBuilder? User => user;

    private string Layout => layout;

    /// <summary>
    /// Each attribute is tried on its own, so a mistake in one doesn't stop the others. Style
    /// changes and placement follow after the loop.
    /// </summary>
    private void ReadAttributes(XElement element, SceneObject node, LayoutScope scope, LayoutScope inner, Placement? inherited, SceneObject? parent)
    {
        var variations = new List<XAttribute>();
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
                        // A widget's parts are there for the layouts that use it.
                        if (user is null && !layout.StartsWith(LayoutStore.WidgetFolder, StringComparison.Ordinal))
                        {
                            scope.AddOwnPart(value, node, message => Report(attribute, message));
                        }
                        else
                        {
                            scope.AddPart(value, node);
                        }

                        break;
                    case "name":
                        node.Name = value;
                        break;
                    case "tag":
                        node.Tag = value;
                        break;
                    case "active":
                        node.InitActiveSelf((bool)_reader.Read(value, typeof(bool))!);
                        break;
                    case "boundary" when value == "true":
                        node.AttachDormant(new PictureBoundary());
                        break;
                    case "mask":
                        node.AttachDormant(new Mask { Radius = value == "true" ? 0 : (float)_reader.Read(value, typeof(float))! });
                        break;
                    case "opacity":
                        GroupOf(node).Alpha = (float)_reader.Read(value, typeof(float))!;
                        break;
                    case "order":
                        node.AttachDormant(new SortingOverride { Order = (int)_reader.Read(value, typeof(int))! });
                        break;
                    case var _ when name.Contains('.'):
                        // Style changes wait until the loop is over, because the attribute that
                        // sets the style itself may come later in the element.
                        if (StyleOf(node, name) is null)
                        {
                            // The parts of a frame belong to the class that uses it, those of a widget to the enclosing class.
                            SetInside(node, name, value, inner, element.Attribute("frame") is null ? scope : inner);
                        }
                        else
                        {
                            variations.Add(attribute);
                        }

                        break;
                    case var _ when Placement.Names.Contains(name):
                        break;
                    default:
                        SetMember(node.Components, name, value, scope, inner);
                        break;
                }
            }
            catch (MissingCallException e) when (user is not null)
            {
                // The class that lacks the method is a matter of the layout that uses this one, so
                // the mistake is reported at the element there, and the message names the line
                // here.
                user.Report(user._use!, $"{e.Message}; {_fileName}({((IXmlLineInfo)attribute).LineNumber}) calls it");
            }
            catch (Exception e) when (e is LayoutException or FormatException or TargetInvocationException)
            {
                Report(attribute, $"{name}: {e.GetBaseException().Message}");
            }
        }

        VaryStyles(node, variations);
        var placement = new Placement(_reader, inherited);
        placement.Read(element);
        _rootPlacement = parent is null ? placement : _rootPlacement;
        foreach (var (name, message) in placement.FindIgnored(element, parent?.LayoutGroup))
        {
            Report(element.Attribute(name)!, $"{name}: {message}");
        }

        try
        {
            // Comes after the attributes because it depends on the components: whether the parent
            // arranges this object, and whether a layout group or graphic gives it a size.
            placement.Apply(node, parent?.LayoutGroup is not null, node.LayoutGroup is not null || node.Graphics.Any(g => g.SizesToContent));
        }
        catch (FormatException e)
        {
            Report(element, e.Message);
        }
    }

    /// <summary>Sets a member of a part inside a widget or frame: `Title.text="…"`.</summary>
    private void SetInside(SceneObject node, string name, string value, LayoutScope inner, LayoutScope parts)
    {
        string[] path = name.Split('.');
        var part = node.Find(path[0]) ?? throw new LayoutException($"There is no part '{path[0]}'");
        switch (path[1])
        {
            case "active":
                part.InitActiveSelf((bool)_reader.Read(value, typeof(bool))!);
                break;
            case "id":
                parts.AddPart(value, part);
                break;
            default:
                SetMember(part.Components, path[1], value, inner, inner);
                break;
        }
    }

    /// <summary>
    /// Resolves an attribute such as `style.size` or `Title.style.size` to a component, its style member and the style's member to change. Returns
    /// null if the attribute isn't about a style.
    /// </summary>
    private (Component Component, string Member, string Change)? StyleOf(SceneObject node, string name)
    {
        string[] path = name.Split('.');
        var holder = path.Length == 3 ? node.Find(path[0]) : node;
        // Title.style.size gives a component of the part Title, the member style and the change
        // size. Title.text gives null unless a component of this element has a style member called
        // Title, and SetInside then handles it.
        return path.Length is 2 or 3 && holder?.Components.LastOrDefault(c => MemberSetter.Of(c.GetType()).TypeOf(path[^2]) is { } type && _reader.Styles!.Knows(type)) is { } component
            ? (component, path[^2], path[^1])
            : null;
    }

    /// <summary>Gives an element its own copy of a named style, changed by its attributes.</summary>
    private void VaryStyles(SceneObject node, List<XAttribute> attributes)
    {
        // Groups by all but the last name, so that a style is varied once with all its changes:
        // style.size and style.color share the key style, while Title.style.size has the key
        // Title.style.
        foreach (var changes in attributes.GroupBy(a => a.Name.LocalName[..a.Name.LocalName.LastIndexOf('.')]))
        {
            var (component, member, _) = StyleOf(node, changes.First().Name.LocalName)!.Value;
            var setter = MemberSetter.Of(component.GetType());
            Try(changes.First(), () => setter.Set(component, member, _reader.Styles!.Vary(
                setter.Get(component, member) ?? throw new LayoutException($"There is no {member} to change"),
                [.. changes.Select(a => KeyValuePair.Create(a.Name.LocalName[(changes.Key.Length + 1)..], a.Value))])));
        }
    }

    private void SetMember(IReadOnlyList<Component> components, string name, string value, LayoutScope scope, LayoutScope inner)
    {
        // The layout's own class is the last component, and its members take precedence.
        for (int i = components.Count - 1; i >= 0; i--)
        {
            var component = components[i];
            var setter = MemberSetter.Of(component.GetType());
            if (setter.TypeOf(name) is not { } type)
            {
                continue;
            }

            if (component is Panel && type == typeof(SKColor))
            {
                throw new LayoutException("a Panel gets its colours from its style: use style.face=\"…\", or opacity=\"…\"");
            }

            if (type == typeof(LayoutCall))
            {
                // A call made by the element's own class is looked up in the classes around it,
                // not in itself. For other components, the search starts at that class.
                setter.Set(component, name, ReadCall(value, ReferenceEquals(inner.Owner, component) ? scope : inner));
            }
            else if (LayoutScope.HoldsParts(type))
            {
                inner.MarkGiven(name);
                // The part may be declared further down, so it is resolved when the scope is
                // finished.
                inner.Later(() => setter.Set(component, name, inner.Resolve(value, type)));
            }
            else
            {
                setter.Set(component, name, _reader.Read(value, type));
                // Checked after setting, because KeptMembers compares the component's current
                // value with that of a new one. A value equal to the new one's passes, unless an
                // earlier value has shown that the member isn't kept.
                if (!KeptMembers.Keeps(component, name))
                {
                    throw new LayoutException($"this member of {component.GetType().Name} can only be set by code");
                }
            }

            return;
        }

        var names = components.SelectMany(c => MemberSetter.Of(c.GetType()).Names).Concat(Placement.Names).Concat(OwnNames);
        string guess = Spelling.Nearest(name, names) is { } near ? $"; did you mean '{near}'?" : "";
        throw new LayoutException($"there is no such member in {(components.Count == 0 ? "an Object" : string.Join(" or ", components.Reverse().Select(c => c.GetType().Name)))}{guess}");
    }

    /// <summary>
    /// Open(3) gives the method Open and the argument 3. Empty parentheses give an empty argument,
    /// not none, so a method without parameters must be named without them.
    /// </summary>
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

        // The innermost class that has the method becomes the target; classes without it are
        // passed over.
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

                    // The result is dropped: reading the argument here makes one that doesn't fit
                    // the parameter fail during the build, while the call keeps the text.
                    new ValueReader(null, null).Read(argument, found.GetParameters()[0].ParameterType);
                }

                return new LayoutCall { Target = owner, Method = method, Argument = argument };
            }
        }

        throw new MissingCallException($"No class around this element has a method '{method}' with at most one parameter");
    }

    /// <summary>
    /// Returns null after reporting an unknown name, and the callers go on without the component.
    /// The type needs a public parameterless constructor.
    /// </summary>
    private Component? MakeComponent(XElement element, string name)
    {
        if (store.Types.Find(name) is { } type)
        {
            return (Component)Activator.CreateInstance(type)!;
        }

        Report(element, $"'{name}' is neither a component class nor a widget{(Spelling.Nearest(name, store.Types.Names) is { } near ? $"; did you mean '{near}'?" : "")}");
        return null;
    }

    /// <summary>
    /// Reuses a group that a widget's root already has, so opacity 0.8 on the element that uses the
    /// widget replaces 0.5 in the widget instead of being multiplied by it.
    /// </summary>
    private static CanvasGroup GroupOf(SceneObject node)
    {
        if (node.Group is null)
        {
            node.AttachDormant(new CanvasGroup());
        }

        return node.Group!;
    }

    private void Finish(LayoutScope scope, XElement element) => Try(element, () => scope.Finish(message => Report(element, message)));

    /// <summary>
    /// Catches the exceptions that stand for mistakes in the layout; others pass through to the
    /// caller. GetBaseException unwraps what was thrown inside a member called by reflection.
    /// </summary>
    private void Try(XObject place, Action action)
    {
        try
        {
            action();
        }
        catch (Exception e) when (e is LayoutException or FormatException or TargetInvocationException)
        {
            Report(place, e.GetBaseException().Message);
        }
    }

    private void Report(XObject place, string message) => problems.Add(new LayoutProblem(_fileName, ((IXmlLineInfo)place).LineNumber, message));
}
