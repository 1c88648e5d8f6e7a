/*
 * Carries the outcome of one run from the executor to whoever awaits the promise. The executor
 * creates it with the number of queued steps, adds each step that completes, and closes it with
 * End or Fail. Fail goes through End, so both paths set the times before the task completes.
 */
namespace Studio.Game;

/// <summary>The result of one start of the game.</summary>
public sealed class DependencyExecutionResults
{
    public bool ExecutionSucceeded { get; set; } = true;

    public int TasksRequested { get; init; }

    public TimeSpan TotalTime { get; private set; }

    public DateTime StartTime { get; } = GameApp.Current.Clock.UtcNow;

    public DateTime EndTime { get; private set; }

    /// <summary>The steps in the order in which they completed.</summary>
    public List<BaseDependencyAction> SuccessfulActions { get; } = [];

    /// <summary>
    /// Stays null after a failure if no waiting step could begin, since no single step failed then.
    /// </summary>
    public BaseDependencyAction? FirstFailedAction { get; private set; }

    public string FailureMessage { get; private set; } = "";

    public string FailureHeader { get; private set; } = "";

    public string FailureBody { get; private set; } = "";

    public PanicSolution FailurePanicSolution { get; private set; }

    public TaskCompletionSource<DependencyExecutionResults> Promise { get; } = new();

    /// <summary>The share of the steps that have succeeded, from 0 to 1.</summary>
    public float PercentageComplete => TasksRequested == 0 ? 1 : (float)SuccessfulActions.Count / TasksRequested;

    /// <summary>
    /// A repeated call has no effect, because TrySetResult doesn't throw on a completed task.
    /// </summary>
    public void Resolve() => Promise.TrySetResult(this);

    internal void End()
    {
        EndTime = GameApp.Current.Clock.UtcNow;
        TotalTime = EndTime - StartTime;
        Resolve();
    }

    internal void Fail(BaseDependencyAction? action, string message, string header, string body, PanicSolution solution)
    {
        ExecutionSucceeded = false;
        FirstFailedAction = action;
        FailureMessage = message;
        FailureHeader = header;
        FailureBody = body;
        FailurePanicSolution = solution;
        // Must come last, since completing the promise can run the waiting code at once, and that
        // code reads the fields above.
        End();
    }
}
