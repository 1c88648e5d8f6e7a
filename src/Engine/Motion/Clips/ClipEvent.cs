namespace Studio.Engine;

/// <summary>Calls a method of the class around the player at a certain time of a clip.</summary>
public sealed record ClipEvent(float Time, string Method, string? Argument = null);
