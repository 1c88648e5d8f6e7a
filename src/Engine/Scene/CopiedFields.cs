using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;

namespace Studio.Engine;

/// <summary>The fields of a component or record type that are copied with an object. Determined once per type.</summary>
internal static class CopiedFields
{
    private static readonly ConcurrentDictionary<Type, FieldInfo[]> Known = new();

    public static FieldInfo[] Of(Type type) => Known.GetOrAdd(type, static t => [.. Find(t)]);

    private static IEnumerable<FieldInfo> Find(Type? type)
    {
        for (; type is not null && type != typeof(EngineObject) && type != typeof(object); type = type.BaseType)
        {
            foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            {
                bool isCopied = field.IsPublic ? !field.IsDefined(typeof(NotCopiedAttribute)) && !IsOwnCollection(field.FieldType) : field.IsDefined(typeof(TemplateFieldAttribute));
                if (isCopied && !field.IsInitOnly)
                {
                    yield return field;
                }
            }
        }
    }

    /// <summary>Dictionaries, sets and queues are working state. Each copy starts with its own.</summary>
    private static bool IsOwnCollection(Type type) =>
        type.IsClass && type != typeof(string) && !type.IsArray && typeof(IEnumerable).IsAssignableFrom(type) && !(type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>));
}
