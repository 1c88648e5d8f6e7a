namespace Studio.Game;

/// <summary>Hands out prizes one after another, however many ask for them.</summary>
public abstract class PrizeDesk : IEventPrizes
{
    private Task _run = Task.CompletedTask;

    public abstract int Count { get; }

    public virtual Task Look() => Task.CompletedTask;

    public async Task HandOut(Func<bool> isPlayerHere)
    {
        while (!_run.IsCompleted)
        {
            await _run;
        }

        _run = HandOutAll(isPlayerHere);
        await _run;
    }

    /// <summary>Hands out the next one; false when it has to wait.</summary>
    protected abstract Task<bool> HandOutNext(Func<bool> isPlayerHere);

    private async Task HandOutAll(Func<bool> isPlayerHere)
    {
        while (Count > 0 && isPlayerHere() && await HandOutNext(isPlayerHere))
        {
        }
    }
}
