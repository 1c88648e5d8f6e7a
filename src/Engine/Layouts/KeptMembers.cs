using System.Collections.Concurrent;
using System.Reflection;

namespace Studio.Engine;

/// <summary>
/// Tells the members of components that a layout can set from those that only running code can: what the copies of a template do
/// not take over would be lost in silence.
/// </summary>
internal static class KeptMembers
{
    private static readonly ConcurrentDictionary<(Type, string), bool> Known = new();

    /// <summary>Whether a copy of a component keeps the value that a member was just given.</summary>
    public static bool Keeps(Component component, string member) =>
        Known.TryGetValue((component.GetType(), member), out bool keeps) ? keeps : Try(component, member) is not { } found || (Known[(component.GetType(), member)] = found);

    /// <summary>Null when the value says nothing, since a new component has the same.</summary>
    private static bool? Try(Component component, string member)
    {
        try
        {
            var setter = MemberSetter.Of(component.GetType());
            var copy = (Component)Activator.CreateInstance(component.GetType())!;
            object? given = setter.Get(component, member);
            if (Equals(given, setter.Get(copy, member)))
            {
                return null;
            }

            foreach (var field in CopiedFields.Of(component.GetType()))
            {
                field.SetValue(copy, field.GetValue(component));
            }

            return Equals(given, setter.Get(copy, member));
        }
        catch (TargetInvocationException)
        {
            // Some members can only be read in a scene.
            return null;
        }
    }
}
