namespace Studio.Game;

/// <summary>
/// The links with which the system opens the game, passed as an argument when it starts or when it is started again while running. Links are queued
/// until there is a listener.
/// </summary>
public sealed class AppLinks
{
    public const string Scheme = "zomper:";
    private readonly Queue<LinkActivation> _waiting = new();
    private Action<LinkActivation>? _listener;

    /// <summary>Sets the listener and replaces the previous one.</summary>
    public void Listen(Action<LinkActivation>? listener)
    {
        _listener = listener;
        while (_listener is not null && _waiting.TryDequeue(out var link))
        {
            _listener(link);
        }
    }

    public void Open(string address)
    {
        var link = LinkActivation.Parse(address);
        if (GameApp.Current.Services.Own<ReceivedInvitation>().Take(link))
        {
            return;
        }

        if (_listener is null)
        {
            _waiting.Enqueue(link);
        }
        else
        {
            _listener(link);
        }
    }
}
