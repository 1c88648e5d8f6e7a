namespace Studio.Game;

/// <summary>A bot that the lobby suggests to play against.</summary>
/// <param name="Stat">What the lobby tells about it.</param>
/// <param name="BackgroundId">From 1 to 4.</param>
public sealed record SuggestedMatch(long BotId, SuggestedMatchStat Stat, int BackgroundId);
