namespace Studio.Game;

/// <summary>Someone on the way to the boss, or the boss.</summary>
/// <param name="DifficultyEtid">How well the bot plays; 0 as in other matches.</param>
/// <param name="Name">What the bot is called.</param>
/// <param name="Icon">The name of its face.</param>
public sealed record DuelJourneyLevel(int DifficultyEtid, string Name, string Icon);
