namespace Studio.Backend;

/// <summary>One line of a league's table.</summary>
internal readonly record struct LeaguePlace(long PlayerId, int Points);
