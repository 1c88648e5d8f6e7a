namespace Studio.Game;

/// <summary>A row of an event's leaderboard.</summary>
/// <param name="Member">The player or team, by id.</param>
/// <param name="Team">Null for a player.</param>
/// <param name="Prize">The prize for the place, if there is one.</param>
public sealed record EventRow(EventLeaderboardMember Member, TeamSummary? Team, EventRewardTier? Prize);
