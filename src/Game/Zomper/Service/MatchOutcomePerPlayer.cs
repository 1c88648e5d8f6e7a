namespace Studio.Game;

/// <summary>A player's rating before a match, and how the result changes it.</summary>
public readonly record struct MatchOutcomePerPlayer(int BaseScore, int Delta);
