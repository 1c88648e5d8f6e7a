namespace Studio.Desktop;

/// <summary>Thrown if another game uses the data folder and doesn't respond.</summary>
internal sealed class AlreadyOpenException() : Exception("The game is already open, but isn't responding.\nClose it, then start it again.");
