namespace Studio.Engine;

/// <summary>
/// The name that layouts use for a component class where it differs from the class's own. A class that takes the name of another
/// one stands in for it.
/// </summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class LayoutNameAttribute(string name) : Attribute
{
    public string Name { get; } = name;
}
