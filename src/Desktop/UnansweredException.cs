namespace Studio.Desktop;

/// <summary>The player has closed a question without which the game can't open.</summary>
internal sealed class UnansweredException(string message) : Exception(message);
