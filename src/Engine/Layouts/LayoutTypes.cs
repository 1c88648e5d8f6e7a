using System.Reflection;

namespace Studio.Engine;

/// <summary>The component classes that layouts can name, from the engine and from whatever assemblies the app adds.</summary>
public sealed class LayoutTypes
{
    private readonly Dictionary<string, Type> _types = [];

    public LayoutTypes() => Add(typeof(LayoutTypes).Assembly);

    /// <summary>Makes all component classes of an assembly known by their names.</summary>
    public void Add(Assembly assembly)
    {
        foreach (var type in assembly.GetTypes())
        {
            if (type.IsSubclassOf(typeof(Component)) && !type.IsAbstract)
            {
                _types[type.Name] = type;
                if (type.GetCustomAttribute<LayoutNameAttribute>() is { } other)
                {
                    _types[other.Name] = type;
                }
            }
        }
    }

    public IEnumerable<string> Names => _types.Keys;

    public Type? Find(string name) => _types.GetValueOrDefault(name);
}
