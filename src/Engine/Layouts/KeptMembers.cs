using System.Collections.Concurrent;
using System.Reflection;

namespace Studio.Engine;

/// <summary>
/// Finds the component members that can be set in a layout. Others are for running code only: copies of a template don't keep their values, so
/// setting them in a layout would silently do nothing.
/// </summary>
internal static class KeptMembers
{
    private static readonly ConcurrentDictionary<(Type, string), bool> Known = new();

    /// <summary>Returns whether a copy of the component keeps the value that a member was just given.</summary>
    public static bool Keeps(Component component, string member) =>
        Known.TryGetValue((component.GetType(), member), out bool keeps) ? keeps : Try(component, member) is not { } found || (Known[(component.GetType(), member)] = found);

    /// <summary>Returns null if the value proves nothing, because a new component has the same one.</summary>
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
