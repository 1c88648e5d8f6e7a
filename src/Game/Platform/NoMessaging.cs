namespace Studio.Game;

/// <summary>Desktops have no push notifications. The game only receives news while it is open.</summary>
public sealed class NoMessaging : IMessaging
{
    public event Action<string>? TokenReceived
    {
        add { }
        remove { }
    }

    public event Action? NotificationShown
    {
        add { }
        remove { }
    }

    public bool IsSupported => false;

    public Task<string> GetToken() => Task.FromResult("");

    public Task RequestPermission() => Task.CompletedTask;

    public Task Subscribe(string topic) => Task.CompletedTask;

    public Task Unsubscribe(string topic) => Task.CompletedTask;
}
