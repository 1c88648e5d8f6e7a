namespace Studio.Engine;

/// <summary>The name that layouts use for a component class where it differs from the class's own.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class LayoutNameAttribute(string name) : Attribute
{
    public string Name { get; } = name;
}
