namespace Studio.Backend;

/// <summary>A player's participation in an event.</summary>
/// <param name="JoinedOn">When the player joined, in Unix seconds.</param>
/// <param name="GroupId">The team that gets the points, or 0 while there are none; in events without teams, the player's leaderboard.</param>
/// <param name="Position">The final position, once the player has requested it; -1 for none.</param>
/// <param name="Steps">The number of threshold prizes that the player has claimed.</param>
/// <param name="AskedOn">When the player first requested the event's result, in Unix seconds; 0 for never.</param>
internal sealed record EventEntry(TimedEvent Event, long PlayerId, long JoinedOn, long GroupId, int Points, int? Position, int Steps, long AskedOn)
{
    /// <summary>The threshold prizes that the player has reached but not claimed. Only for solo events.</summary>
    public IEnumerable<EventPrize> PrizesToTake => Event.Series.Prizes.Skip(Steps).Where(prize => Points >= prize.Last);

    /// <summary>
    /// Returns true if the player may still be owed a prize. After the first request, players can repeat it for some time, because the game may have
    /// been killed before it paid the prize.
    /// </summary>
    public bool OwesPrize(long now) => Points > 0 && (AskedOn == 0 || AskedOn > now - EventCalendar.SecondsKept)
        && (!Event.Series.IsSolo || PrizesToTake.Any());
}
