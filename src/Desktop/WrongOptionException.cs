namespace Studio.Desktop;

/// <summary>Thrown if the command line is invalid. The game must not start as if the options were missing.</summary>
internal sealed class WrongOptionException(string message) : Exception(message);
