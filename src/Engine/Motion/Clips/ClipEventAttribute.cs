namespace Studio.Engine;

/// <summary>
/// Says that a method waits to be called by clips of these names; without names, by whatever clip is played without naming it.
/// Where nobody has authored the call, it comes by itself, so that no flow hangs.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ClipEventAttribute(params string[] clips) : Attribute
{
    public IReadOnlyList<string> Clips { get; } = clips.Length == 0 ? [""] : clips;
}
