namespace Studio.Game;

/// <summary>Runs only one of several actions at a time. If the player taps several times or on several buttons, only the first tap counts.</summary>
public sealed class OneAtATime
{
    /// <summary>True while an action is running.</summary>
    public bool IsBusy { get; private set; }

    public Task Run(Func<Task> action) => Run(async () =>
    {
        await action();
        return true;
    });

    /// <summary>Runs an action and returns its result. If another action is still running, returns the default value instead.</summary>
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
