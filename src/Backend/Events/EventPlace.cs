namespace Studio.Backend;

/// <summary>One line of an event's table: a player, or a team, with the points.</summary>
internal readonly record struct EventPlace(long Id, long Points);
