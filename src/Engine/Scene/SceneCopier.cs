/*
 * Duplicates a tree in two passes that share one map from originals to copies. The first builds
 * every object and component and enters each pair in the map; the second fills in the components'
 * fields, looking up references in the finished map. No component callbacks are run here, because
 * the new tree has no scene until its caller puts it into one.
 */
using System.Collections;

namespace Studio.Engine;

/// <summary>
/// Copies an object tree in its current state. Template fields and public fields are copied, references inside the tree point to the copies,
/// references to other objects stay, and everything else starts fresh.
/// </summary>
internal static class SceneCopier
{
    /// <summary>Returns a copy that isn't in a scene yet.</summary>
    public static SceneObject Copy(SceneObject source)
    {
        // Maps each object, component and record to its copy.
        var map = new Dictionary<object, object>(ReferenceEqualityComparer.Instance);
        var copy = CopyTree(source, map);
        // Fields wait until the whole tree exists, so a reference to a later sibling also finds
        // its copy. The array is needed because CopyFields adds records to the map during this
        // loop.
        foreach (var (from, to) in map.Where(pair => pair.Key is Component).ToArray())
        {
            CopyFields(from, to, map);
        }

        return copy;
    }

    private static SceneObject CopyTree(SceneObject source, Dictionary<object, object> map)
    {
        // With a null scene the constructor adds no root object and leaves the copy inactive in
        // the hierarchy.
        var copy = new SceneObject(source.Name, null) { Tag = source.Tag, Layer = source.Layer, Origin = source.Origin };
        copy.InitActiveSelf(source.ActiveSelf);
        copy.Transform.CopyFrom(source.Transform);
        map[source] = copy;
        foreach (var component in source.Components)
        {
            var twin = (Component)Activator.CreateInstance(component.GetType())!;
            twin.CopyEnabled(component);
            copy.AttachDormant(twin);
            map[component] = twin;
        }

        foreach (var child in source.Children)
        {
            copy.AddDormantChild(CopyTree(child, map));
        }

        return copy;
    }

    private static void CopyFields(object from, object to, Dictionary<object, object> map)
    {
        // Both objects have the same runtime type, so a field read from one can be set on the
        // other.
        foreach (var field in CopiedFields.Of(from.GetType()))
        {
            field.SetValue(to, CopyValue(field.GetValue(from), map));
        }
    }

    private static object? CopyValue(object? value, Dictionary<object, object> map)
    {
        switch (value)
        {
            // A struct is passed on whole, so references inside it still lead to the original
            // objects, as does a delegate's target.
            case null or string or ValueType or Delegate:
                return value;
            case EngineObject item:
                return map.GetValueOrDefault(item, item);
            case RectTransform place:
                // Transforms aren't in the map themselves and are found through the object that
                // owns them.
                return map.TryGetValue(place.SceneObject, out var twin) ? ((SceneObject)twin).Transform : place;
            case Array array:
                var copiedArray = (Array)array.Clone();
                // Clone is shallow: it suffices for value elements, while references are replaced
                // one by one.
                if (!array.GetType().GetElementType()!.IsValueType)
                {
                    for (int i = 0; i < copiedArray.Length; i++)
                    {
                        copiedArray.SetValue(CopyValue(copiedArray.GetValue(i), map), i);
                    }
                }

                return copiedArray;
            // Matches exactly List<T>. Derived lists and other collections reach the default case
            // and stay shared with the source.
            case IList { IsFixedSize: false, IsReadOnly: false } list when value.GetType() is { IsGenericType: true } type && type.GetGenericTypeDefinition() == typeof(List<>):
                var copiedList = (IList)Activator.CreateInstance(type)!;
                foreach (var item in list)
                {
                    copiedList.Add(CopyValue(item, map));
                }

                return copiedList;
            case ITemplateRecord record:
                if (!map.TryGetValue(record, out object? copy))
                {
                    copy = Activator.CreateInstance(record.GetType())!;
                    // Entered before its fields are copied, so a record that refers back to itself
                    // ends the recursion, and two fields with the same record share one copy.
                    map[record] = copy;
                    CopyFields(record, copy, map);
                }

                return copy;
            default:
                return value;
        }
    }
}
