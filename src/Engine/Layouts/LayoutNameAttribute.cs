namespace Studio.Engine;

/// <summary>
/// A second name that layouts can use for a component class. A class that takes the name of another one stands in for it.
/// </summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class LayoutNameAttribute(string name) : Attribute
{
    public string Name { get; } = name;
}
