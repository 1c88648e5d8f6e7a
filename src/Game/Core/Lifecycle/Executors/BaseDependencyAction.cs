namespace Studio.Game;

/// <summary>One step of the start: says what it waits for, and reports its own end through the executor that runs it.</summary>
public abstract class BaseDependencyAction
{
    public const string DefaultErrorHeaderKey = "Something went wrong";
    public const string DefaultErrorBodyKey = "An error occurred while loading, please try again";

    /// <summary>The time-out of a step that may wait for the player or a service as long as it takes.</summary>
    protected const int Unlimited = int.MaxValue;

    public DateTime StartTime { get; set; }

    public DateTime CompleteTime { get; set; }

    public IDependencyExecutor? Executor { get; set; }

    /// <summary>How long the step may run.</summary>
    public virtual int TimeOutSeconds => 30;

    /// <summary>An answer that comes so late must not reach the managers of the next start.</summary>
    protected bool IsGivenUp => Executor?.HasEnded == true;

    /// <summary>When the step began, on the clock that nobody can set.</summary>
    internal double StartedAt { get; set; }

    /// <summary>Reports success. That <see cref="Execute"/> has ended does not.</summary>
    public virtual void OnComplete() => Executor?.OnCompleted(this);

    public virtual Task Execute() => Task.CompletedTask;

    /// <summary>What the loading screen says while the step runs.</summary>
    public virtual string GetDescription() => GetType().Name + "_name";

    /// <summary>Ends the step as the work ends.</summary>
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

    /// <summary>Reports a failure whose reason only developers understand.</summary>
    public virtual void OnFailed(string message, PanicSolution solution) => OnFailed(DefaultErrorHeaderKey, DefaultErrorBodyKey, message, solution);

    public virtual void OnFailed(string header, string body, string message, PanicSolution solution) =>
        Executor?.OnFailed(this, message, header, body, solution);

    /// <summary>The classes of the steps that must have completed; null for none.</summary>
    public virtual List<Type>? GetDependencies() => null;
}
