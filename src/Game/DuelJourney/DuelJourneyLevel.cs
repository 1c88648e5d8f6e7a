namespace Studio.Game;

/// <summary>An opponent on the journey, including the boss.</summary>
/// <param name="DifficultyEtid">The bot's difficulty; 0 for that of ordinary matches.</param>
/// <param name="Name">The bot's name.</param>
/// <param name="Icon">The name of the bot's avatar.</param>
public sealed record DuelJourneyLevel(int DifficultyEtid, string Name, string Icon);
