namespace Studio.Engine;

/// <summary>Logs the exceptions of tasks that nobody awaits.</summary>
internal static class TaskFailures
{
    /// <summary>Logs the exception if the task fails.</summary>
    public static void LogFailure(this Task task, EngineLog log, string what)
    {
        if (!task.IsCompletedSuccessfully)
        {
            task.ContinueWith(t => log.Error($"{what} failed", t.Exception!.GetBaseException()), TaskContinuationOptions.OnlyOnFaulted | TaskContinuationOptions.ExecuteSynchronously);
        }
    }
}
