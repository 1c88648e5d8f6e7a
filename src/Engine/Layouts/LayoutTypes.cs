using System.Collections.Concurrent;
using System.Reflection;

namespace Studio.Engine;

/// <summary>The component classes that layouts can name, from the engine and the assemblies that the app adds.</summary>
public sealed class LayoutTypes
{
    /// <summary>Cached, because searching a large assembly takes longer than reading all its layouts.</summary>
    private static readonly ConcurrentDictionary<Assembly, Lazy<List<(string Name, Type Type)>>> Known = new();

    private readonly Dictionary<string, Type> _types = [];

    public LayoutTypes() => Add(typeof(LayoutTypes).Assembly);

    /// <summary>Searches an assembly on a background thread, for example while the window opens, so that adding it later is fast.</summary>
    public static void Prepare(Assembly assembly) => Task.Run(() => In(assembly));

    /// <summary>Registers all component classes of an assembly by name.</summary>
    public void Add(Assembly assembly)
    {
        foreach (var (name, type) in In(assembly))
        {
            _types[name] = type;
        }
    }

    public IEnumerable<string> Names => _types.Keys;

    public Type? Find(string name) => _types.GetValueOrDefault(name);

    private static List<(string Name, Type Type)> In(Assembly assembly) => Known.GetOrAdd(assembly, static a => new(() => [.. Read(a)])).Value;

    private static IEnumerable<(string Name, Type Type)> Read(Assembly assembly)
    {
        foreach (var type in assembly.GetTypes())
        {
            if (type.IsSubclassOf(typeof(Component)) && !type.IsAbstract)
            {
                yield return (type.Name, type);
                if (type.GetCustomAttribute<LayoutNameAttribute>() is { } other)
                {
                    yield return (other.Name, type);
                }
            }
        }
    }
}
