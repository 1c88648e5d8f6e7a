namespace Studio.Game;

/// <summary>The guard for tasks that nobody awaits.</summary>
public static class TaskExtensions
{
    private static readonly Logger _log = Logger.For("Studio.TaskExtensions");

    /// <summary>Logs the task's failure, which would else be lost.</summary>
    public static void WrapErrors(this Task? task) =>
        task?.ContinueWith(
            static ended => _log.Error(ended.Exception!.ToString()),
            CancellationToken.None,
            TaskContinuationOptions.OnlyOnFaulted | TaskContinuationOptions.ExecuteSynchronously,
            TaskScheduler.Default);
}
