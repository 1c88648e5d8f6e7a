namespace Studio.Game;

/// <summary>A row of a league's leaderboard: a player with the prize for their rank, or a divider between the zones.</summary>
/// <param name="Member">The player, or null for a divider.</param>
/// <param name="Prize">The prize for the rank, or null if there is none.</param>
/// <param name="Zone">The zone that the rank belongs to. For a divider, the zone that begins or ends there.</param>
public sealed record LeagueRow(EventLeaderboardMember? Member, EventRewardTier? Prize, LeagueZone Zone);
