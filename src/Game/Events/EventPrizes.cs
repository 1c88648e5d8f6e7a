namespace Studio.Game;

/// <summary>
/// What events have won that have ended: it is asked for, waits for the player, and is handed out, one after another. While the services
/// don't answer, an event stays open, and they are asked again after ever longer pauses.
/// </summary>
/// <param name="findEnded">The events that are not settled.</param>
/// <param name="settle">Asks for one of them; ends with false when nobody answers, and gives null where there is nothing to hand out.</param>
/// <param name="handOut">Pays and shows one.</param>
public sealed class EventPrizes<T>(Func<IEnumerable<EventInstance>> findEnded, Func<EventInstance, Task<(bool IsKnown, T? Prize)>> settle, Func<T, Task> handOut)
    : IEventPrizes
    where T : class
{
    private const double ShortestPause = 30;
    private const double LongestPause = 600;

    private readonly List<(long EventId, T Prize)> _waiting = [];
    private Task _look = Task.CompletedTask;
    private Task _handOut = Task.CompletedTask;
    private double _pause;
    private double _restsUntil;

    public int Count => _waiting.Count;

    /// <summary>An event's prize waits for the player.</summary>
    public bool IsWaiting(long eventId) => _waiting.Exists(known => known.EventId == eventId);

    private static double Now => GameApp.Current.Clock.RealTime;

    public Task Look()
    {
        if (_look.IsCompleted && Now >= _restsUntil
            && findEnded().Where(timed => !IsWaiting(timed.UniqueId)).OrderBy(timed => timed.EndsOn).ToList() is { Count: > 0 } ended)
        {
            _look = Look(ended);
        }

        return _look;
    }

    public Task HandOut() => _handOut.IsCompleted ? _handOut = HandOutAll() : _handOut;

    /// <summary>One without an answer doesn't hold back the others.</summary>
    private async Task Look(List<EventInstance> ended)
    {
        bool isAnswered = true;
        foreach (var timed in ended)
        {
            var (isKnown, prize) = await settle(timed);
            isAnswered &= isKnown;
            if (prize is not null)
            {
                _waiting.Add((timed.UniqueId, prize));
            }
        }

        _pause = isAnswered ? 0 : Math.Clamp(_pause * 2, ShortestPause, LongestPause);
        _restsUntil = Now + _pause;
    }

    private async Task HandOutAll()
    {
        while (_waiting is [var next, ..])
        {
            await handOut(next.Prize);
            _waiting.Remove(next);
        }
    }
}
