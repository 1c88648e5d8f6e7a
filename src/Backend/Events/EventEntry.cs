namespace Studio.Backend;

/// <summary>A player in an event.</summary>
/// <param name="Event">Which one.</param>
/// <param name="PlayerId">Who it is.</param>
/// <param name="JoinedOn">Since when, in Unix seconds.</param>
/// <param name="GroupId">The team that has the points, 0 as long as there are none; or the board at which the player sits.</param>
/// <param name="Points">What the player has earned.</param>
/// <param name="Position">The place that the event ended with, once the player has asked for it; -1 for none.</param>
/// <param name="Steps">How many prizes on the way the player has taken.</param>
internal sealed record EventEntry(TimedEvent Event, long PlayerId, long JoinedOn, long GroupId, int Points, int? Position, int Steps);
