namespace Studio.Game;

/// <summary>For what a hasty finger, or two on several buttons, would begin at once: the first tap counts, the others do nothing.</summary>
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
