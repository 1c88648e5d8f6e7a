namespace Studio.Game;

/// <summary>
/// Writes the player's record beside the game's thread, which never stands still for a slow disk or a file that another program holds. One save
/// follows the other, and of those that wait only the last is written.
/// </summary>
internal sealed class SaveWriter
{
    private Task _writing = Task.CompletedTask;
    private int _last;

    /// <summary>Ends with the reason when the device doesn't take it; a later save that has taken its place speaks for both.</summary>
    public Task<Exception?> Write(string path, byte[] contents)
    {
        int number = Interlocked.Increment(ref _last);
        var writing = _writing.ContinueWith(_ => number == Volatile.Read(ref _last) ? TryWrite(path, contents) : null, TaskScheduler.Default);
        _writing = writing;
        return writing;
    }

    /// <summary>Ends when all is on the device, or is known to be refused.</summary>
    public Task Written => _writing;

    /// <summary>Waits for that. The game stands still meanwhile.</summary>
    public void Finish() => _writing.Wait();

    private static Exception? TryWrite(string path, byte[] contents)
    {
        try
        {
            GameFile.WriteWhole(path, contents);
            return null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return e;
        }
    }
}
