namespace Studio.Desktop;

/// <summary>The command line asks for what the game can't do: it must not begin as if nothing had been said.</summary>
internal sealed class WrongOptionException(string message) : Exception(message);
