namespace Studio.Backend;

/// <summary>A player's tier, leaderboard and points in the league.</summary>
/// <param name="Group">The leaderboard of the current season, or null if the player hasn't been online since it began.</param>
/// <param name="Points">The player's points in the current season.</param>
internal sealed record LeaguePlayer(long PlayerId, string TierId, LeagueGroup? Group, int Points);
