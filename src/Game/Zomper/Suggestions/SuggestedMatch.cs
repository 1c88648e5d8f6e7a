namespace Studio.Game;

/// <summary>A bot that the lobby suggests as an opponent.</summary>
/// <param name="Stat">The statistic that the bot's card highlights.</param>
/// <param name="BackgroundId">The card's background, from 1 to 4.</param>
public sealed record SuggestedMatch(long BotId, SuggestedMatchStat Stat, int BackgroundId);
