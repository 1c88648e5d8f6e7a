namespace Studio.Game;

/// <summary>Helpers for tasks that nobody awaits, and for waits that end with a restart.</summary>
public static class TaskExtensions
{
    private static readonly Logger _log = Logger.For("Studio.TaskExtensions");

    /// <summary>Logs the task's exception, which would otherwise be lost. A cancelled task, for example after a restart, isn't an error.</summary>
    public static void WrapErrors(this Task? task) =>
        task?.ContinueWith(
            static ended => _log.Error(ended.Exception!.ToString()),
            CancellationToken.None,
            TaskContinuationOptions.OnlyOnFaulted | TaskContinuationOptions.ExecuteSynchronously,
            TaskScheduler.Default);

    /// <summary>
    /// Waits for a result from outside the game. Throws an <see cref="OperationCanceledException"/> if the game restarts before it arrives.
    /// </summary>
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
            // Without this check, a result that arrives at the very moment of the restart would reach the new game.
            throw new OperationCanceledException();
        }
    }
}
