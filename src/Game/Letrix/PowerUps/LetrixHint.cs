namespace Studio.Game;

/// <summary>What a power-up tells about a letter.</summary>
/// <param name="Index">Its place in the word, when the power-up shows that; else -1.</param>
public sealed record LetrixHint(string Letter, LetrixLetterState State, int Index = -1);
