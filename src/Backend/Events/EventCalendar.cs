namespace Studio.Backend;

/// <summary>Knows which events are on, were on and will be. They follow from the authored series and the clock alone.</summary>
internal sealed class EventCalendar(IConfiguration configuration)
{
    private const long IdsPerSeries = 1_000_000;

    /// <summary>A game asks for events when it starts, and stays open for days.</summary>
    private const int SecondsAhead = 8 * 86_400;

    /// <summary>So long after its end a game hears of an event again and again, so that no kill takes a prize that was told.</summary>
    public const int SecondsKept = 30 * 86_400;

    /// <summary>Like the leagues, events pay whoever comes back after half a year.</summary>
    private const int SecondsWithLatePrize = 182 * 86_400;

    private readonly Dictionary<long, EventSeries> _series = ServiceData.ReadNumbered<EventSeries>(configuration, "events.json", series => series.Series);

    /// <summary>Gives null for an event that never was.</summary>
    public TimedEvent? Find(long id) =>
        id > 0 && _series.TryGetValue(id / IdsPerSeries, out var series) ? At(series, id % IdsPerSeries) : null;

    /// <summary>The event in which the same matches add up of which this one takes the best; null where none does.</summary>
    public TimedEvent? FindSum(TimedEvent best) => best.Series.Sum == 0 ? null : Find((best.Series.Sum * IdsPerSeries) + (best.Id % IdsPerSeries));

    /// <summary>The event in which the bests of a series add up, this one's among them, with the ids of all that do: from the first up to, but without, the last.</summary>
    public (TimedEvent Total, long First, long End)? FindTotal(TimedEvent best)
    {
        if (_series.Values.FirstOrDefault(series => series.BestsOf == best.Series.Series) is not { } totals)
        {
            return null;
        }

        var total = At(totals, (best.StartsOn - totals.FirstOn) / totals.EverySeconds);
        return (total, FindNext(best.Series, total.StartsOn), FindNext(best.Series, total.EndsOn));
    }

    /// <summary>The event's tables are closed, but it is one of several whose bests add up, and that goes on. A game without a line tells of it late.</summary>
    public bool CountsForTotal(TimedEvent timed, long now) => timed.IsClosed(now) && FindTotal(timed) is { } bests && bests.Total.IsOpen(now);

    /// <summary>
    /// The events that are on, those that begin before a game asks again, and the one of each series that follows: pages count down to it.
    /// Of journeys also those of the last weeks, and those whose bests still count for a total.
    /// </summary>
    public IEnumerable<TimedEvent> FindCurrent(long now) => _series.Values
        .SelectMany(series => Following(series, series.IsJourney ? now - SecondsKept : FindTotal(At(series, (now - series.FirstOn) / series.EverySeconds))?.Total.StartsOn ?? now, now + SecondsAhead + series.EverySeconds))
        .OrderBy(found => found.StartsOn);

    /// <summary>The event ended so long ago that only those hear of it whom it still owes a prize.</summary>
    public static bool IsLongOver(TimedEvent timed, long now) => timed.EndsOn <= now - SecondsKept;

    /// <summary>The event is so old that nobody asks for it any more.</summary>
    public static bool IsForgotten(TimedEvent timed, long now) => timed.EndsOn <= now - SecondsWithLatePrize;

    /// <summary>The ids of the events for which that holds: from the first up to, but without, the last.</summary>
    public IEnumerable<(long First, long End)> FindLongOver(long now) => FindEnded(now - SecondsKept);

    /// <summary>The same for those that are forgotten.</summary>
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

    /// <summary>The id of the first event of a series that begins then or later.</summary>
    private static long FindNext(EventSeries series, long time) => (series.Series * IdsPerSeries) + ((time - series.FirstOn + series.EverySeconds - 1) / series.EverySeconds);

    private static TimedEvent At(EventSeries series, long number)
    {
        long start = series.FirstOn + (number * series.EverySeconds);
        return new((series.Series * IdsPerSeries) + number, series, start, start + series.LastsSeconds);
    }
}
