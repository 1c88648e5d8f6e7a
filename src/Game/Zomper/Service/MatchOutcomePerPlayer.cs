namespace Studio.Game;

/// <summary>A player's score before a match, and what its end adds.</summary>
public readonly record struct MatchOutcomePerPlayer(int BaseScore, int Delta);
