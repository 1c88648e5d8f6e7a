namespace Studio.Backend;

/// <summary>The players of one table for a season.</summary>
/// <param name="GroupId">Its number.</param>
/// <param name="Season">The season, counted from 1.</param>
/// <param name="TierId">The tier that all of them are in.</param>
/// <param name="OpenedOn">Since when its bots have played: the season's beginning.</param>
/// <param name="HasBots">Bots take the places that no player has.</param>
internal sealed record LeagueGroup(long GroupId, int Season, string TierId, long OpenedOn, bool HasBots);
