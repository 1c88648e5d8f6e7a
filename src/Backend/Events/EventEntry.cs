namespace Studio.Backend;

/// <summary>A player in an event.</summary>
/// <param name="Event">Which one.</param>
/// <param name="PlayerId">Who it is.</param>
/// <param name="JoinedOn">Since when, in Unix seconds.</param>
/// <param name="GroupId">The team that has the points, 0 as long as there are none; or the board at which the player sits.</param>
/// <param name="Points">What the player has earned.</param>
/// <param name="Position">The place that the event ended with, once the player has asked for it; -1 for none.</param>
/// <param name="Steps">How many prizes on the way the player has taken.</param>
/// <param name="AskedOn">When the player first asked what the event brings, in Unix seconds; 0 for never.</param>
internal sealed record EventEntry(TimedEvent Event, long PlayerId, long JoinedOn, long GroupId, int Points, int? Position, int Steps, long AskedOn)
{
    /// <summary>Where each player plays alone, the prizes that were reached and not taken.</summary>
    public IEnumerable<EventPrize> PrizesToTake => Event.Series.Prizes.Skip(Steps).Where(prize => Points >= prize.Last);

    /// <summary>
    /// The event may have a prize that the player has not had. Whoever has just been told of it can ask again: the game may have been killed
    /// before it was paid.
    /// </summary>
    public bool OwesPrize(long now) => Points > 0 && (AskedOn == 0 || AskedOn > now - EventCalendar.SecondsKept)
        && (!Event.Series.IsSolo || PrizesToTake.Any());
}
