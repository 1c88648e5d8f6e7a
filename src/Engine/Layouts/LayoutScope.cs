using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;

namespace Studio.Engine;

/// <summary>Collects the parts of one layout class while its elements are built, then assigns them to its fields.</summary>
internal sealed class LayoutScope(Component? owner, LayoutScope? outer)
{
    private static readonly ConcurrentDictionary<Type, FieldInfo[]> Required = new();
    private readonly Dictionary<string, List<SceneObject>> _parts = new(StringComparer.OrdinalIgnoreCase);
    private readonly List<Action> _later = [];
    private readonly HashSet<string> _given = new(StringComparer.OrdinalIgnoreCase);

    private readonly HashSet<string> _named = new(StringComparer.OrdinalIgnoreCase);
    private readonly List<(string Id, Action<string> Report)> _own = [];

    public Component? Owner { get; } = owner;

    public LayoutScope? Outer { get; } = outer;

    public void AddPart(string id, SceneObject node)
    {
        if (!_parts.TryGetValue(id, out var nodes))
        {
            _parts[id] = nodes = [];
        }

        nodes.Add(node);
    }

    /// <summary>
    /// Adds a part of the class's own layout. It is reported as a mistake if the class has no field for it and no attribute refers to it.
    /// </summary>
    public void AddOwnPart(string id, SceneObject node, Action<string> report)
    {
        AddPart(id, node);
        _own.Add((id, report));
    }

    /// <summary>Adds the parts inside a widget whose ids match fields of the owner.</summary>
    public void AddInsideParts(SceneObject widget)
    {
        var setter = MemberSetter.Of(Owner!.GetType());
        foreach (var part in widget.Subtree(true).Skip(1).Where(part => setter.TypeOf(part.Name) is { } type && HoldsParts(type)))
        {
            AddPart(part.Name, part);
        }
    }

    /// <summary>Queues an action until all parts are known.</summary>
    public void Later(Action action) => _later.Add(action);

    /// <summary>Notes that a field was set by an attribute.</summary>
    public void MarkGiven(string field) => _given.Add(field);

    public SceneObject? FindPart(string id)
    {
        _named.Add(id);
        return _parts.TryGetValue(id, out var nodes) ? nodes[0] : Outer?.FindPart(id);
    }

    /// <summary>Resolves the value of a field that names parts: a single id, or a comma-separated list.</summary>
    public object? Resolve(string ids, Type type)
    {
        if (ItemType(type) is not { } item)
        {
            return As(FindPart(ids) ?? throw new LayoutException($"There is no part '{ids}'"), type, ids);
        }

        var nodes = ids.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
            .SelectMany(id => FindPart(id) is not { } part ? throw new LayoutException($"There is no part '{id}'") : _parts.GetValueOrDefault(id, [part]));
        return Many(nodes.ToList(), type, item, ids);
    }

    /// <summary>Assigns the parts to the owner's fields and reports fields that remain empty.</summary>
    public void Finish(Action<string> report)
    {
        foreach (var action in _later)
        {
            action();
        }

        if (Owner is null)
        {
            return;
        }

        var setter = MemberSetter.Of(Owner.GetType());
        foreach (var (id, nodes) in _parts)
        {
            if (setter.TypeOf(id) is { } type && HoldsParts(type))
            {
                try
                {
                    setter.Set(Owner, id, ItemType(type) is { } item ? Many(nodes, type, item, id) : As(nodes[0], type, id));
                }
                catch (LayoutException e)
                {
                    report(e.Message);
                }
            }
        }

        foreach (var (id, tell) in _own.Where(part => setter.TypeOf(part.Id) is null && !_named.Contains(part.Id)))
        {
            string guess = Spelling.Nearest(id, setter.Names) is { } near ? $"; did you mean '{near}'?" : "";
            tell($"{Owner.GetType().Name} has no field '{id}'{guess} (if the element only needs a name, use name=\"{id}\")");
        }

        foreach (var field in Required.GetOrAdd(Owner.GetType(), FindRequired))
        {
            if (!_parts.ContainsKey(field.Name) && !_given.Contains(field.Name) && field.GetValue(Owner) is null or ICollection { Count: 0 })
            {
                report($"The layout has no part for {Owner.GetType().Name}.{field.Name}");
            }
        }
    }

    /// <summary>Returns true for types that hold parts of a layout: objects, components, interfaces of components, and lists of them.</summary>
    public static bool HoldsParts(Type type)
    {
        type = ItemType(type) ?? type;
        return typeof(EngineObject).IsAssignableFrom(type) || type == typeof(RectTransform) || (type.IsInterface && type.Namespace?.StartsWith("System", StringComparison.Ordinal) != true);
    }

    private static Type? ItemType(Type type) => type.IsArray ? type.GetElementType()
        : type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GetGenericArguments()[0]
        : null;

    private static object Many(List<SceneObject> nodes, Type type, Type item, string id)
    {
        if (type.IsArray)
        {
            var array = Array.CreateInstance(item, nodes.Count);
            for (int i = 0; i < nodes.Count; i++)
            {
                array.SetValue(As(nodes[i], item, id), i);
            }

            return array;
        }

        var list = (IList)Activator.CreateInstance(type)!;
        foreach (var node in nodes)
        {
            list.Add(As(node, item, id));
        }

        return list;
    }

    private static object As(SceneObject node, Type type, string id)
    {
        if (type == typeof(SceneObject))
        {
            return node;
        }

        if (type == typeof(RectTransform))
        {
            return node.Transform;
        }

        if (type == typeof(Component))
        {
            throw new LayoutException($"The field '{id}' has the type Component, which would match any component of the part: declare a specific type");
        }

        return node.Components.FirstOrDefault(type.IsInstanceOfType) ?? throw new LayoutException($"The part '{id}' has no {type.Name}");
    }

    private static FieldInfo[] FindRequired(Type type)
    {
        var context = new NullabilityInfoContext();
        return [.. type.GetFields(BindingFlags.Instance | BindingFlags.Public)
            .Where(f => !f.IsInitOnly && !f.IsDefined(typeof(NotCopiedAttribute)) && HoldsParts(f.FieldType) && context.Create(f).WriteState == NullabilityState.NotNull)];
    }
}
