namespace Studio.Game;

public sealed partial class ContentSet
{
    /// <summary>
    /// Adds inherited values to an object. Objects that exist in both are merged recursively. All other values of the child replace those of the
    /// parent, including lists.
    /// </summary>
    public static void Merge(Dictionary<string, object?> child, Dictionary<string, object?> parent)
    {
        foreach (var (key, inherited) in parent)
        {
            if (!child.TryGetValue(key, out object? own))
            {
                child[key] = Clone(inherited);
            }
            else if (own is Dictionary<string, object?> ownObject && inherited is Dictionary<string, object?> inheritedObject)
            {
                Merge(ownObject, inheritedObject);
            }
        }
    }

    public static Dictionary<string, object?> DeepCloneJSONGraph(Dictionary<string, object?> graph)
    {
        var copy = new Dictionary<string, object?>(graph.Count);
        foreach (var (key, value) in graph)
        {
            copy[key] = Clone(value);
        }

        return copy;
    }

    public static List<object?> DeepCloneJSONGraph(List<object?> graph) => graph.ConvertAll(Clone);

    private static object? Clone(object? value) => value switch
    {
        Dictionary<string, object?> map => DeepCloneJSONGraph(map),
        List<object?> list => DeepCloneJSONGraph(list),
        _ => value,
    };
}
