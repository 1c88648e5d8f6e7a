namespace Studio.Engine;

/// <summary>The system has no display to open a window on. The message explains it in one line.</summary>
public sealed class NoDisplayException(string reason)
    : Exception($"No display to open a window on ({reason}). Start it in a desktop session.");
