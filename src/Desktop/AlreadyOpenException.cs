namespace Studio.Desktop;

/// <summary>Another game uses the data folder and does not answer.</summary>
internal sealed class AlreadyOpenException() : Exception("The game is open already, but does not answer.\nClose it, then start it again.");
