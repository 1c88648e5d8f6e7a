namespace Studio.Game;

/// <summary>What a power-up reveals about a letter.</summary>
/// <param name="Index">The letter's position in the word if the power-up reveals it, otherwise -1.</param>
public sealed record LetrixHint(string Letter, LetrixLetterState State, int Index = -1);
