namespace Studio.Game;

/// <summary>
/// The prizes of a feature's events that have ended. All results are requested at once. Events without a prize are settled immediately; the others
/// wait for the player. If the services don't answer, the event stays open, and the request is repeated after increasing pauses.
/// </summary>
/// <param name="findEnded">Returns the events that have ended and aren't settled.</param>
/// <param name="settle">Loads the result of one event whose points are all counted. Returns null if the services don't answer.</param>
public sealed class EventPrizes(Func<IEnumerable<EventInstance>> findEnded, Func<EventInstance, Task<EventPrize?>> settle) : PrizeDesk
{
    private const double ShortestPause = 30;
    private const double LongestPause = 600;

    private static readonly Logger _log = Logger.For<EventPrizes>();

    private readonly List<EventPrize> _waiting = [];
    private Task _look = Task.CompletedTask;
    private double _pause;
    private double _restsUntil;

    public override int Count => _waiting.Count;

    public override int Ended => _waiting.Count;

    private static double Now => GameApp.Current.Clock.RealTime;

    /// <summary>Returns whether an event's prize is pending.</summary>
    public bool IsWaiting(long eventId) => _waiting.Exists(prize => prize.Event.UniqueId == eventId);

    public override Task Look()
    {
        if (_look.IsCompleted && Now >= _restsUntil && ServiceLocator.Time.IsSure && ServiceLocator.Events is { Enabled: true } events && FindOpen() is { Count: > 0 })
        {
            _look = Look(events);
        }

        return _look;
    }

    /// <summary>Loads the results. A finished match may still count for an event, so matches are counted and their points sent first.</summary>
    private async Task Look(GameEventManager events)
    {
        await events.CountAll();
        var found = await Task.WhenAll(FindOpen().Select(Ask));
        foreach (var prize in found.OfType<EventPrize>())
        {
            await Keep(prize);
        }

        _pause = Array.TrueForAll(found, prize => prize is not null) ? 0 : Math.Clamp(_pause * 2, ShortestPause, LongestPause);
        _restsUntil = Now + _pause;
    }

    protected override async Task<bool> HandOutNext(Func<bool> isPlayerHere)
    {
        if (_waiting is [var next] && !UnseenPrizes.IsLongAgo(next.Shown!.EndedOn))
        {
            if (next.Ending is { } ending)
            {
                await EventOverDialog.Display(ending);
            }

            await UnseenPrizes.Pay(next.Shown, next.Collect);
            _waiting.Remove(next);
        }
        else
        {
            await PayAllEnded();
        }

        await ServiceLocator.Events.Unseen.HandOut(isPlayerHere);
        return true;
    }

    protected override async Task PayAllEnded()
    {
        while (_waiting is [var next, ..])
        {
            await UnseenPrizes.Pay(next.Shown, next.Collect, isAlwaysTold: next.Ending is not null);
            _waiting.Remove(next);
        }
    }

    private List<EventInstance> FindOpen() => [.. findEnded().Where(timed => !IsWaiting(timed.UniqueId)).OrderBy(timed => timed.EndsOn)];

    private Task Keep(EventPrize prize)
    {
        if (prize.Shown is null)
        {
            return prize.Collect();
        }

        prize.Shown.EndedOn = (long)prize.Event.EndsOn.ToUnixTime();
        _waiting.Add(prize);
        return Task.CompletedTask;
    }

    /// <summary>Loads an event's result. An error mustn't block the other events.</summary>
    private async Task<EventPrize?> Ask(EventInstance timed)
    {
        try
        {
            return GameEventManager.IsCounting(timed) ? null : await settle(timed);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            _log.Error($"Failed to load the result of event {timed.UniqueId}: {e}");
            return null;
        }
    }
}
