namespace Studio.Engine;

/// <summary>Reports the failures of tasks that nobody awaits.</summary>
internal static class TaskFailures
{
    /// <summary>Has a failure of the task told in the log.</summary>
    public static void LogFailure(this Task task, EngineLog log, string what)
    {
        if (!task.IsCompletedSuccessfully)
        {
            task.ContinueWith(t => log.Error($"{what} failed", t.Exception!.GetBaseException()), TaskContinuationOptions.OnlyOnFaulted | TaskContinuationOptions.ExecuteSynchronously);
        }
    }
}
