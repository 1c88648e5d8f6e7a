namespace Studio.Engine;

/// <summary>Creates tasks that complete at a certain time or frame of the app. A restart cancels them.</summary>
public sealed class FrameWaits(Clock clock)
{
    private readonly PriorityQueue<TaskCompletionSource, (double Due, long Order)> _timed = new();
    private List<TaskCompletionSource> _nextFrame = [];
    private List<TaskCompletionSource> _endOfFrame = [];
    private long _order;
    private FrameWaits? _lasting;

    /// <summary>The same waits for code that outlives a restart, such as the device's store. They are never cancelled.</summary>
    public FrameWaits Lasting => _lasting ??= new FrameWaits(clock);

    /// <summary>Completes in the first frame after this much real time, or earlier when the player hurries.</summary>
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

    /// <summary>Waits for a task, but no longer than this many seconds. Returns true if it has ended.</summary>
    public async Task<bool> AtMost(double seconds, Task task)
    {
        if (!task.IsCompleted)
        {
            // Awaited twice, so that a cancelled wait isn't taken for a completed one.
            await await Task.WhenAny(Task.WhenAny(task), Seconds(seconds));
        }

        return task.IsCanceled ? throw new TaskCanceledException(task) : task.IsCompleted;
    }

    /// <summary>Completes before the updates of the next frame.</summary>
    public Task NextFrame() => Add(_nextFrame);

    /// <summary>Completes after the current frame has been laid out and drawn.</summary>
    public Task EndOfFrame() => Add(_endOfFrame);

    /// <summary>Completes the waits that are due.</summary>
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

    /// <summary>Completes the waits for the end of this frame.</summary>
    public void RunEndOfFrame()
    {
        Release(ref _endOfFrame);
        _lasting?.RunEndOfFrame();
    }

    /// <summary>Cancels all waits, since what they waited for no longer exists.</summary>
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
