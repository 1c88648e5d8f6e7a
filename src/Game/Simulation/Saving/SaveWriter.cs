namespace Studio.Game;

/// <summary>
/// Writes the player's record beside the game's thread, which never stands still for a slow disk or a file that another program holds. One save
/// follows the other, and of those that wait only the last is written.
/// </summary>
public sealed class SaveWriter
{
    private readonly Lock _gate = new();
    private Task<Exception?> _writing = Task.FromResult<Exception?>(null);

    /// <summary>The save that waits for the one before it; null when none does.</summary>
    private Action? _next;

    /// <summary>Ends when the save, or a newer one that has replaced it, is on the device; with the reason when the device doesn't take it.</summary>
    public Task<Exception?> Write(Action save)
    {
        lock (_gate)
        {
            bool isReplaced = _next is not null;
            _next = save;
            return isReplaced ? _writing : _writing = _writing.ContinueWith(_ => TryWrite(), TaskScheduler.Default);
        }
    }

    /// <summary>Ends when all is on the device, or is known to be refused.</summary>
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

    /// <summary>Waits for that. The game stands still meanwhile.</summary>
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
