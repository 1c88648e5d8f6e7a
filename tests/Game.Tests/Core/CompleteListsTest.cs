/*
 * Uses reflection to find subclasses that nobody has added to their list. Each row names a base
 * type, the class that owns the list and the member that builds it; ".cctor" is the static
 * constructor, where static fields are initialised.
 */
using System.Reflection;

namespace Studio.Game.Tests;

/// <summary>New subclasses of these types must be added to a list, or they are never used.</summary>
public sealed class CompleteListsTest
{
    [Theory]
    [InlineData("ContentRule", "ContentLinter", ".cctor")]
    [InlineData("BaseDependencyAction", "LoadSteps", "All")]
    [InlineData("MatchEndPart", "MatchSteps", "AtEnd")]
    public void Every_subclass_is_registered_in_its_list(string kindName, string owner, string list)
    {
        var kind = Find(kindName);
        var maker = Find(owner).GetMember(list, BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic).OfType<MethodBase>().Single();
        // A subclass counts as listed if the member calls its constructor. Mentioning the type in
        // another way isn't enough.
        var listed = MethodCalls.Of(maker).Where(called => called.IsConstructor).Select(called => called.DeclaringType).ToHashSet();
        // Abstract subclasses are left out, because they can't be created.
        Assert.DoesNotContain(kind.Assembly.GetTypes(), type => type.IsSubclassOf(kind) && !type.IsAbstract && !listed.Contains(type));
    }

    private static Type Find(string name) => typeof(MainGame).Assembly.GetType("Studio.Game." + name, throwOnError: true)!;
}
