namespace Studio.Game;

/// <summary>Turns an operation that reports through a callback into a task. The callback may come once.</summary>
public static class CallbackWrapper
{
    public static Task<T> Await<T>(Action<Action<T>> operation)
    {
        var result = new TaskCompletionSource<T>();
        operation(result.SetResult);
        return result.Task;
    }

    public static Task<(TOne One, TTwo Two)> Await<TOne, TTwo>(Action<Action<TOne, TTwo>> operation)
    {
        var result = new TaskCompletionSource<(TOne, TTwo)>();
        operation((one, two) => result.SetResult((one, two)));
        return result.Task;
    }
}
