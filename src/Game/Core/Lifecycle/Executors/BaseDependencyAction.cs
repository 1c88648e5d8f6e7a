namespace Studio.Game;

/// <summary>One step of the game's start. It names the steps that must run before it, and reports its result to the executor that runs it.</summary>
public abstract class BaseDependencyAction
{
    public const string DefaultErrorHeaderKey = "Something went wrong";
    public const string DefaultErrorBodyKey = "An error occurred while loading, please try again";

    /// <summary>The timeout of a step that may wait indefinitely for the player or a service.</summary>
    protected const int Unlimited = int.MaxValue;

    public DateTime StartTime { get; set; }

    public DateTime CompleteTime { get; set; }

    public IDependencyExecutor? Executor { get; set; }

    /// <summary>How long the step may run before the start fails.</summary>
    public virtual int TimeOutSeconds => 30;

    /// <summary>True if the run has ended. An answer that arrives this late must not reach the managers of the next start.</summary>
    protected bool IsGivenUp => Executor?.HasEnded == true;

    /// <summary>When the step began, in the clock's real time, which changes of the system time don't affect.</summary>
    internal double StartedAt { get; set; }

    /// <summary>Reports success. This isn't done automatically when <see cref="Execute"/> ends.</summary>
    public virtual void OnComplete() => Executor?.OnCompleted(this);

    public virtual Task Execute() => Task.CompletedTask;

    /// <summary>Returns the text that the loading screen shows while the step runs.</summary>
    public virtual string GetDescription() => GetType().Name + "_name";

    /// <summary>Waits for the work and reports its result.</summary>
    protected async Task EndAs(Task<bool> work, string failure)
    {
        if (await work)
        {
            OnComplete();
        }
        else
        {
            OnFailed(failure, PanicSolution.Restart);
        }
    }

    /// <summary>Reports a failure with a default text for the player. The message is for developers only.</summary>
    public virtual void OnFailed(string message, PanicSolution solution) => OnFailed(DefaultErrorHeaderKey, DefaultErrorBodyKey, message, solution);

    public virtual void OnFailed(string header, string body, string message, PanicSolution solution) =>
        Executor?.OnFailed(this, message, header, body, solution);

    /// <summary>Returns the steps that must have completed before this one can begin, or null if there are none.</summary>
    public virtual List<Type>? GetDependencies() => null;
}
