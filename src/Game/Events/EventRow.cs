namespace Studio.Game;

/// <summary>A line of an event's table.</summary>
/// <param name="Member">The player, or the team, by the id.</param>
/// <param name="Team">The team that stands there; null for a player.</param>
/// <param name="Prize">What the place wins, if anything.</param>
public sealed record EventRow(EventLeaderboardMember Member, TeamSummary? Team, EventRewardTier? Prize);
