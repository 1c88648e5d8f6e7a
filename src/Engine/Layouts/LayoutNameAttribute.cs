namespace Studio.Engine;

/// <summary>An alternative name for a component class in layouts. If it is the name of another class, this class replaces that one.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class LayoutNameAttribute(string name) : Attribute
{
    public string Name { get; } = name;
}
