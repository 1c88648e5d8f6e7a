namespace Studio.Engine;

/// <summary>Ends what somebody waits for.</summary>
internal static class TaskCompletionSourceExtensions
{
    /// <summary>Lets who waits go on, or go no further.</summary>
    public static void End(this TaskCompletionSource wait, bool isCancelled)
    {
        if (isCancelled)
        {
            wait.TrySetCanceled();
        }
        else
        {
            wait.TrySetResult();
        }
    }
}
