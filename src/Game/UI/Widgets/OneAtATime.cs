namespace Studio.Game;

/// <summary>Lets only one of several actions run. Of hasty taps, or taps on several buttons, the first one counts.</summary>
public sealed class OneAtATime
{
    /// <summary>What the first tap began still runs.</summary>
    public bool IsBusy { get; private set; }

    public Task Run(Func<Task> action) => Run(async () =>
    {
        await action();
        return true;
    });

    /// <summary>Gives what comes of the action; nothing while another one runs.</summary>
    public async Task<T?> Run<T>(Func<Task<T>> action)
    {
        if (IsBusy)
        {
            return default;
        }

        IsBusy = true;
        try
        {
            return await action();
        }
        finally
        {
            IsBusy = false;
        }
    }
}
