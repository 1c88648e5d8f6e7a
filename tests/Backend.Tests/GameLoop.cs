using System.Collections.Concurrent;

namespace Studio.Backend.Tests;

/// <summary>Resumes a game's awaits one after another, like the frame loop, because games are single-threaded.</summary>
internal sealed class GameLoop : SynchronizationContext
{
    private readonly ConcurrentQueue<(SendOrPostCallback Callback, object? State)> _posted = new();

    public override void Post(SendOrPostCallback d, object? state) => _posted.Enqueue((d, state));

    public override SynchronizationContext CreateCopy() => this;

    /// <summary>Runs code of the game, and then everything that was waiting to resume.</summary>
    public T Run<T>(Func<T> action)
    {
        var before = Current;
        SetSynchronizationContext(this);
        try
        {
            var result = action();
            while (_posted.TryDequeue(out var next))
            {
                next.Callback(next.State);
            }

            return result;
        }
        finally
        {
            SetSynchronizationContext(before);
        }
    }
}
