namespace Studio.Game;

/// <summary>Holds the saves back until it is disposed; doing that again changes nothing.</summary>
internal sealed class SavesHold(Action end) : IDisposable
{
    private Action? _end = end;

    public void Dispose()
    {
        _end?.Invoke();
        _end = null;
    }
}
