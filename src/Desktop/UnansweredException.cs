namespace Studio.Desktop;

/// <summary>Thrown if the player closes a question that must be answered before the game can start.</summary>
internal sealed class UnansweredException(string message) : Exception(message);
