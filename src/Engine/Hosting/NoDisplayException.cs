namespace Studio.Engine;

/// <summary>The machine has no display to open a window on. The message says so in one line.</summary>
public sealed class NoDisplayException(string reason)
    : Exception($"No display to open a window on ({reason}). Start it in a desktop session.");
