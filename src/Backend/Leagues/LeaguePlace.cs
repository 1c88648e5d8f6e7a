namespace Studio.Backend;

/// <summary>An entry in a league's leaderboard.</summary>
internal readonly record struct LeaguePlace(long PlayerId, int Points);
