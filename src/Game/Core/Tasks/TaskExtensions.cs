namespace Studio.Game;

/// <summary>The guard for tasks that nobody awaits.</summary>
public static class TaskExtensions
{
    private static readonly Logger _log = Logger.For("Studio.TaskExtensions");

    /// <summary>Logs the task's failure, which would else be lost. That it was cancelled, as by a restart, is none.</summary>
    public static void WrapErrors(this Task? task) =>
        task?.ContinueWith(
            static ended => _log.Error(ended.Exception!.ToString()),
            CancellationToken.None,
            TaskContinuationOptions.OnlyOnFaulted | TaskContinuationOptions.ExecuteSynchronously,
            TaskScheduler.Default);

    /// <summary>Waits for an answer from outside of the game; when the game starts anew meanwhile, the method that waits goes no further.</summary>
    public static async Task<T> UntilRestart<T>(this Task<T> task)
    {
        await ((Task)task).UntilRestart();
        return await task;
    }

    /// <inheritdoc cref="UntilRestart{T}"/>
    public static async Task UntilRestart(this Task task)
    {
        var end = GameApp.Current.Answers;
        await task.WaitAsync(end);
        if (end.IsCancellationRequested || GameState.IsRestarting)
        {
            // What comes in the very moment in which the game starts anew would reach the new one.
            throw new OperationCanceledException();
        }
    }
}
