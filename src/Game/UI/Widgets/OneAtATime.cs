namespace Studio.Game;

/// <summary>Lets only one of several actions run. Of hasty taps, or taps on several buttons, the first one counts.</summary>
public sealed class OneAtATime
{
    /// <summary>What the first tap began still runs.</summary>
    public bool IsBusy { get; private set; }

    public async Task Run(Func<Task> action)
    {
        if (IsBusy)
        {
            return;
        }

        IsBusy = true;
        try
        {
            await action();
        }
        finally
        {
            IsBusy = false;
        }
    }
}
