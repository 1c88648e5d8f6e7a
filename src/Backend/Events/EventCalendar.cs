namespace Studio.Backend;

/// <summary>Knows the past, current and coming events. They are calculated from the authored series and the clock.</summary>
internal sealed class EventCalendar(IConfiguration configuration)
{
    private const long IdsPerSeries = 1_000_000;

    /// <summary>Games only request events when they start, and may then stay open for days.</summary>
    private const int SecondsAhead = 8 * 86_400;

    /// <summary>
    /// How long games are still told about an event after its end, even if they have already requested its prize. So a game that was killed before it
    /// paid the prize can do so later.
    /// </summary>
    public const int SecondsKept = 30 * 86_400;

    /// <summary>As in leagues, players can still get a prize up to half a year after the end.</summary>
    private const int SecondsWithLatePrize = 182 * 86_400;

    private readonly Dictionary<long, EventSeries> _series = ServiceData.ReadNumbered<EventSeries>(configuration, "events.json", series => series.Series);

    /// <summary>Returns null if the event doesn't exist.</summary>
    public TimedEvent? Find(long id) =>
        id > 0 && _series.TryGetValue(id / IdsPerSeries, out var series) ? At(series, id % IdsPerSeries) : null;

    /// <summary>Returns the event that adds up the same matches of which this event counts the best, or null if there is none.</summary>
    public TimedEvent? FindSum(TimedEvent best) => best.Series.Sum == 0 ? null : Find((best.Series.Sum * IdsPerSeries) + (best.Id % IdsPerSeries));

    /// <summary>
    /// Returns the event that adds up the best results of this event's series, and the ids of all events that it includes: from First up to, but not
    /// including, End.
    /// </summary>
    public (TimedEvent Total, long First, long End)? FindTotal(TimedEvent best)
    {
        if (_series.Values.FirstOrDefault(series => series.BestsOf == best.Series.Series) is not { } totals)
        {
            return null;
        }

        var total = At(totals, (best.StartsOn - totals.FirstOn) / totals.EverySeconds);
        return (total, FindNext(best.Series, total.StartsOn), FindNext(best.Series, total.EndsOn));
    }

    /// <summary>
    /// Returns true if the event's own leaderboard is closed, but its best results still count for an event that adds them up. Offline games report
    /// such results late.
    /// </summary>
    public bool CountsForTotal(TimedEvent timed, long now) => timed.IsClosed(now) && FindTotal(timed) is { } bests && bests.Total.IsOpen(now);

    /// <summary>
    /// Returns the current events, those that begin before games request events again, and the next one of each series, because screens count down to
    /// it. Also returns the journeys of the last weeks, and events whose best results still count for a total.
    /// </summary>
    public IEnumerable<TimedEvent> FindCurrent(long now) => _series.Values
        .SelectMany(series => Following(series, series.IsJourney ? now - SecondsKept : FindTotal(At(series, (now - series.FirstOn) / series.EverySeconds))?.Total.StartsOn ?? now, now + SecondsAhead + series.EverySeconds))
        .OrderBy(found => found.StartsOn);

    /// <summary>Returns true if the event ended so long ago that only players with a pending prize are still told about it.</summary>
    public static bool IsLongOver(TimedEvent timed, long now) => timed.EndsOn <= now - SecondsKept;

    /// <summary>Returns true if the event is so old that games no longer request it.</summary>
    public static bool IsForgotten(TimedEvent timed, long now) => timed.EndsOn <= now - SecondsWithLatePrize;

    /// <summary>Returns the ids of all events that are long over, as one range per series: from First up to, but not including, End.</summary>
    public IEnumerable<(long First, long End)> FindLongOver(long now) => FindEnded(now - SecondsKept);

    /// <summary>Returns the ids of all forgotten events, as one range per series.</summary>
    public IEnumerable<(long First, long End)> FindForgotten(long now) => FindEnded(now - SecondsWithLatePrize);

    private IEnumerable<(long First, long End)> FindEnded(long time) =>
        _series.Values.Select(series => (series.Series * IdsPerSeries, Following(series, time, long.MaxValue).First().Id));

    private static IEnumerable<TimedEvent> Following(EventSeries series, long from, long until)
    {
        long number = Math.Max(0, ((from - series.FirstOn - series.LastsSeconds) / series.EverySeconds) - 1);
        for (var next = At(series, number); next.StartsOn < until; next = At(series, ++number))
        {
            if (next.EndsOn > from)
            {
                yield return next;
            }
        }
    }

    /// <summary>Returns the id of the first event of a series that begins at or after the given time.</summary>
    private static long FindNext(EventSeries series, long time) => (series.Series * IdsPerSeries) + ((time - series.FirstOn + series.EverySeconds - 1) / series.EverySeconds);

    private static TimedEvent At(EventSeries series, long number)
    {
        long start = series.FirstOn + (number * series.EverySeconds);
        return new((series.Series * IdsPerSeries) + number, series, start, start + series.LastsSeconds);
    }
}
