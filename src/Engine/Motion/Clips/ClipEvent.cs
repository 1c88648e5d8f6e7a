namespace Studio.Engine;

/// <summary>A moment of a clip that calls a method of the class around the player.</summary>
public sealed record ClipEvent(float Time, string Method, string? Argument = null);
