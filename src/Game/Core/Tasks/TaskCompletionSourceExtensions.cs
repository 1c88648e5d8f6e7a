namespace Studio.Game;

/// <summary>Releases whoever still awaits a promise of something that ends.</summary>
public static class TaskCompletionSourceExtensions
{
    /// <summary>Tells whether this call cancelled the task; false also without a source.</summary>
    public static bool SafeCancelTask<T>(this TaskCompletionSource<T>? source) => source?.TrySetCanceled() == true;
}
