namespace Studio.Game;

/// <summary>
/// Writes the player record in the background, so that a slow disk or a locked file doesn't block the game. Saves are written in order. If several
/// are pending, only the latest is written.
/// </summary>
public sealed class SaveWriter
{
    private readonly Lock _gate = new();
    private Task<Exception?> _writing = Task.FromResult<Exception?>(null);

    /// <summary>The save to write after the current one, or null if there is none.</summary>
    private Action? _next;

    /// <summary>Completes when this save, or a newer one that replaced it, has been written. Returns the error if writing failed.</summary>
    public Task<Exception?> Write(Action save)
    {
        lock (_gate)
        {
            bool isReplaced = _next is not null;
            _next = save;
            return isReplaced ? _writing : _writing = _writing.ContinueWith(_ => TryWrite(), TaskScheduler.Default);
        }
    }

    /// <summary>Completes when all saves have been written or have failed.</summary>
    public Task Written
    {
        get
        {
            lock (_gate)
            {
                return _writing;
            }
        }
    }

    /// <summary>Blocks until all saves have been written or have failed.</summary>
    public void Finish() => Written.Wait();

    private Exception? TryWrite()
    {
        Action save;
        lock (_gate)
        {
            (save, _next) = (_next!, null);
        }

        try
        {
            save();
            return null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return e;
        }
    }
}
