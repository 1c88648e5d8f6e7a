namespace Studio.Game;

/// <summary>Converts an operation that reports its result through a callback to a task. The callback may only be called once.</summary>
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
