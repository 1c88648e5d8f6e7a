using System.Collections.Concurrent;
using System.Reflection;

namespace Studio.Engine;

/// <summary>Finds the receiver of a clip's calls: the nearest class around the player that has the method.</summary>
internal static class ClipEvents
{
    private static readonly ConcurrentDictionary<Type, (string Clip, string Method)[]> Declared = new();

    public static Component? FindTarget(SceneObject player, string method)
    {
        for (var node = player; node is not null; node = node.Parent)
        {
            foreach (var component in node.Components)
            {
                if (component is not ClipPlayer && LayoutCall.FindMethod(component.GetType(), method) is not null)
                {
                    return component;
                }
            }
        }

        return null;
    }

    /// <summary>Returns the clip's own events, and those that the class expects but the clip lacks.</summary>
    public static IReadOnlyList<ClipEvent> Complete(SceneObject player, Clip clip, bool isNamed)
    {
        string[] missing = [.. Awaited(player, clip.Name, isNamed).Where(method => !clip.Events.Any(e => e.Method == method))];
        if (missing.Length == 0)
        {
            return clip.Events;
        }

        // If the clip has no events at all, the missing ones are spread over its length. Otherwise they are called at its end.
        bool isSpread = clip.Events.Count == 0;
        return [.. clip.Events, .. missing.Select((method, i) => new ClipEvent(isSpread ? clip.Length * (i + 1) / missing.Length : clip.Length, method))];
    }

    private static IEnumerable<string> Awaited(SceneObject player, string clip, bool isNamed)
    {
        for (var node = player; node is not null; node = node.Parent)
        {
            foreach (var component in node.Components)
            {
                string[] methods = [.. Declared.GetOrAdd(component.GetType(), Read).Where(d => d.Clip == clip || (!isNamed && d.Clip.Length == 0)).Select(d => d.Method)];
                if (methods.Length > 0)
                {
                    return methods;
                }
            }
        }

        return [];
    }

    private static (string Clip, string Method)[] Read(Type type) =>
    [
        .. type.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
            .OrderBy(method => method.MetadataToken)
            .SelectMany(method => method.GetCustomAttribute<ClipEventAttribute>()?.Clips.Select(clip => (clip, method.Name)) ?? []),
    ];
}
