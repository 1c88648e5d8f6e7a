namespace Studio.Engine;

/// <summary>Resumes every await of the app in its frame loop, on its one thread. Posting is safe from any thread.</summary>
public sealed class FrameContext : SynchronizationContext
{
    private readonly Lock _lock = new();
    private List<(SendOrPostCallback Callback, object? State)> _queue = [];
    private List<(SendOrPostCallback Callback, object? State)> _running = [];

    public override void Post(SendOrPostCallback d, object? state)
    {
        lock (_lock)
        {
            _queue.Add((d, state));
        }
    }

    public override void Send(SendOrPostCallback d, object? state)
    {
        if (ReferenceEquals(Current, this))
        {
            d(state);
            return;
        }

        using var done = new ManualResetEventSlim();
        Post(_ =>
        {
            try
            {
                d(state);
            }
            finally
            {
                done.Set();
            }
        }, null);
        done.Wait();
    }

    public override SynchronizationContext CreateCopy() => this;

    /// <summary>
    /// Runs the callbacks posted so far, in order. Those posted meanwhile wait for the next call. Returns false if there were none.
    /// </summary>
    internal bool Pump(Action<Exception> onError, Action afterEach)
    {
        lock (_lock)
        {
            (_queue, _running) = (_running, _queue);
        }

        foreach (var (callback, state) in _running)
        {
            try
            {
                callback(state);
            }
            catch (Exception e)
            {
                onError(e);
            }

            afterEach();
        }

        bool hasRun = _running.Count > 0;
        _running.Clear();
        return hasRun;
    }
}
