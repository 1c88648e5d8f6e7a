namespace Studio.Game;

/// <summary>A line of a league's table as it is shown: a player with what the place would win, or where those who rise or fall begin.</summary>
/// <param name="Member">Null for a border.</param>
/// <param name="Prize">What the place wins; null for nothing.</param>
/// <param name="Zone">Where the place leads; for a border, which of them it is.</param>
public sealed record LeagueRow(EventLeaderboardMember? Member, EventRewardTier? Prize, LeagueZone Zone);
