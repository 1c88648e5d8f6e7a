namespace Studio.Backend;

/// <summary>An entry in an event's leaderboard: a player or a team, with its points.</summary>
internal readonly record struct EventPlace(long Id, long Points);
