namespace Studio.Game;

public static class TaskCompletionSourceExtensions
{
    /// <summary>Cancels the task. Returns false if it had already ended or the source is null.</summary>
    public static bool SafeCancelTask<T>(this TaskCompletionSource<T>? source) => source?.TrySetCanceled() == true;
}
