namespace Studio.Game;

/// <summary>Hands out prizes one after another, however many ask for them.</summary>
public abstract class PrizeDesk : IEventPrizes
{
    private Task _run = Task.CompletedTask;

    public abstract int Count { get; }

    public virtual int Ended => 0;

    public virtual Task Look() => Task.CompletedTask;

    public Task HandOut(Func<bool> isPlayerHere) => Queue(() => HandOutAll(isPlayerHere));

    public Task PayEnded() => Queue(PayAllEnded);

    /// <summary>As <see cref="PayEnded"/>, while nothing else is handed out.</summary>
    protected virtual Task PayAllEnded() => Task.CompletedTask;

    /// <summary>Hands out the next one; false when it has to wait.</summary>
    protected abstract Task<bool> HandOutNext(Func<bool> isPlayerHere);

    private async Task Queue(Func<Task> work)
    {
        while (!_run.IsCompleted)
        {
            await _run;
        }

        _run = work();
        await _run;
    }

    private async Task HandOutAll(Func<bool> isPlayerHere)
    {
        while (Count > 0 && isPlayerHere() && await HandOutNext(isPlayerHere))
        {
        }
    }
}
