using System.Collections.Concurrent;
using System.Reflection;

namespace Studio.Engine;

/// <summary>The public fields and properties of a type that files can set by name, ignoring case.</summary>
public sealed class MemberSetter
{
    private static readonly ConcurrentDictionary<Type, MemberSetter> Setters = new();
    private readonly Dictionary<string, MemberInfo> _members = new(StringComparer.OrdinalIgnoreCase);

    private MemberSetter(Type type)
    {
        foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.Public))
        {
            if (!field.IsInitOnly)
            {
                _members[field.Name] = field;
            }
        }

        foreach (var property in type.GetProperties(BindingFlags.Instance | BindingFlags.Public))
        {
            if (property.SetMethod is { IsPublic: true } && property.GetIndexParameters().Length == 0)
            {
                _members[property.Name] = property;
            }
        }
    }

    public static MemberSetter Of(Type type) => Setters.GetOrAdd(type, static t => new MemberSetter(t));

    /// <summary>The names that can be set.</summary>
    public IEnumerable<string> Names => _members.Keys;

    /// <summary>Returns the type of a member, or null if there is none of that name.</summary>
    public Type? TypeOf(string name) => _members.GetValueOrDefault(name) switch
    {
        FieldInfo field => field.FieldType,
        PropertyInfo property => property.PropertyType,
        _ => null,
    };

    public void Set(object target, string name, object? value)
    {
        if (_members[name] is FieldInfo field)
        {
            field.SetValue(target, value);
        }
        else
        {
            ((PropertyInfo)_members[name]).SetValue(target, value);
        }
    }

    public object? Get(object target, string name) => _members[name] is FieldInfo field ? field.GetValue(target) : ((PropertyInfo)_members[name]).GetValue(target);
}
