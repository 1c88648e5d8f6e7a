namespace Studio.Engine;

/// <summary>Tasks that end at a moment of the app's clock or frame, or as cancelled when a restart takes away who waits.</summary>
public sealed class FrameWaits(Clock clock)
{
    private readonly PriorityQueue<TaskCompletionSource, (double Due, long Order)> _timed = new();
    private List<TaskCompletionSource> _nextFrame = [];
    private List<TaskCompletionSource> _endOfFrame = [];
    private long _order;
    private FrameWaits? _lasting;

    /// <summary>The same moments for what outlives a restart, such as the device's store: those waits are never cancelled.</summary>
    public FrameWaits Lasting => _lasting ??= new FrameWaits(clock);

    /// <summary>Ends in the first frame at or after that much real time, or earlier when the player hurries.</summary>
    public Task Seconds(double seconds)
    {
        if (seconds <= 0)
        {
            return Task.CompletedTask;
        }

        var wait = new TaskCompletionSource();
        _timed.Enqueue(wait, (clock.WaitTime + seconds, _order++));
        return wait.Task;
    }

    public Task Milliseconds(int milliseconds) => Seconds(milliseconds / 1000.0);

    /// <summary>Waits for a task, but no longer than so many seconds; true when it has ended.</summary>
    public async Task<bool> AtMost(double seconds, Task task)
    {
        if (!task.IsCompleted)
        {
            // A wait that was cancelled must not look like one that is over.
            await await Task.WhenAny(Task.WhenAny(task), Seconds(seconds));
        }

        return task.IsCanceled ? throw new TaskCanceledException(task) : task.IsCompleted;
    }

    /// <summary>Ends before the updates of the next frame.</summary>
    public Task NextFrame() => Add(_nextFrame);

    /// <summary>Ends after the current frame has been laid out and drawn.</summary>
    public Task EndOfFrame() => Add(_endOfFrame);

    /// <summary>Ends the waits whose moment has come.</summary>
    public void RunDue()
    {
        Release(ref _nextFrame);
        while (_timed.TryPeek(out var wait, out var key) && key.Due <= clock.WaitTime + 1e-9)
        {
            _timed.Dequeue();
            wait.TrySetResult();
        }

        _lasting?.RunDue();
    }

    /// <summary>Ends the waits for the end of this frame.</summary>
    public void RunEndOfFrame()
    {
        Release(ref _endOfFrame);
        _lasting?.RunEndOfFrame();
    }

    /// <summary>Ends all waits as cancelled: what they were for is gone.</summary>
    public void Cancel()
    {
        List<TaskCompletionSource> waits = [.. _nextFrame, .. _endOfFrame, .. _timed.UnorderedItems.Select(item => item.Element)];
        _nextFrame = [];
        _endOfFrame = [];
        _timed.Clear();
        waits.ForEach(wait => wait.TrySetCanceled());
    }

    private static Task Add(List<TaskCompletionSource> list)
    {
        var wait = new TaskCompletionSource();
        list.Add(wait);
        return wait.Task;
    }

    private static void Release(ref List<TaskCompletionSource> list)
    {
        if (list.Count == 0)
        {
            return;
        }

        var due = list;
        list = [];
        foreach (var wait in due)
        {
            wait.TrySetResult();
        }
    }
}
