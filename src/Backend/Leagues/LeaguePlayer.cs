namespace Studio.Backend;

/// <summary>A player's tier, table and points in the league.</summary>
/// <param name="PlayerId">Who it is.</param>
/// <param name="TierId">The tier that the player is in.</param>
/// <param name="Group">The table of the season that runs; null for who has not been here since it began.</param>
/// <param name="Points">What the player has earned in it.</param>
internal sealed record LeaguePlayer(long PlayerId, string TierId, LeagueGroup? Group, int Points);
