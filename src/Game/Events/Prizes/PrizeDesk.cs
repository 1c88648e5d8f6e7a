namespace Studio.Game;

/// <summary>Hands out prizes one after another, even if several callers request it at the same time.</summary>
public abstract class PrizeDesk : IEventPrizes
{
    private Task _run = Task.CompletedTask;

    public abstract int Count { get; }

    public virtual int Ended => 0;

    public virtual Task Look() => Task.CompletedTask;

    public Task HandOut(Func<bool> isPlayerHere) => Queue(() => HandOutAll(isPlayerHere));

    public Task PayEnded() => Queue(PayAllEnded);

    /// <summary>Implements <see cref="PayEnded"/>. Called while no other prize is being handed out.</summary>
    protected virtual Task PayAllEnded() => Task.CompletedTask;

    /// <summary>Hands out the next prize. Returns false if it must wait.</summary>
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
