namespace Studio.Engine;

/// <summary>
/// Marks a method that expects to be called by clips of these names or, without names, by any clip that is played without a name. If the clip doesn't
/// contain the call, it is added automatically, so that no flow hangs.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ClipEventAttribute(params string[] clips) : Attribute
{
    public IReadOnlyList<string> Clips { get; } = clips.Length == 0 ? [""] : clips;
}
