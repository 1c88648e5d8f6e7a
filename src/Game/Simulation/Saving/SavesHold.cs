namespace Studio.Game;

/// <summary>Prevents saving until it is disposed. Disposing it again has no effect.</summary>
internal sealed class SavesHold(Action end) : IDisposable
{
    private Action? _end = end;

    public void Dispose()
    {
        _end?.Invoke();
        _end = null;
    }
}
