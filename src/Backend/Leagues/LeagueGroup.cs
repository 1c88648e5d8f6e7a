namespace Studio.Backend;

/// <summary>A league's leaderboard for one season, with a limited number of players.</summary>
/// <param name="Season">The number of the season, starting at 1.</param>
/// <param name="TierId">The tier of all players on it.</param>
/// <param name="OpenedOn">When its bots began to play: the start of the season.</param>
/// <param name="HasBots">True if bots fill the free places.</param>
internal sealed record LeagueGroup(long GroupId, int Season, string TierId, long OpenedOn, bool HasBots);
