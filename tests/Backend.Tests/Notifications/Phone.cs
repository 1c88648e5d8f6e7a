/*
 * Stands in for a device's messaging service, giving the fixed answer isAllowed whenever
 * permission is requested and recording questions and topics for tests to check.
 */
using Studio.Game;

namespace Studio.Backend.Tests;

/// <summary>A device that receives notifications if its player allows them.</summary>
internal sealed class Phone(string token, bool isAllowed) : IMessaging
{
    private string _token = "";

    public event Action<string>? TokenReceived;

    public event Action? NotificationShown
    {
        add { }
        remove { }
    }

    public bool IsSupported => true;

    public int Questions { get; private set; }

    public List<string> Topics { get; } = [];

    public Task<string> GetToken() => Task.FromResult(_token);

    /// <summary>
    /// Counts refused requests too. The token is stored before the event is raised, so a handler
    /// that calls GetToken already gets it; after a refusal it stays empty.
    /// </summary>
    public Task RequestPermission()
    {
        Questions++;
        if (isAllowed)
        {
            _token = token;
            TokenReceived?.Invoke(token);
        }

        return Task.CompletedTask;
    }

    public Task Subscribe(string topic)
    {
        Topics.Add(topic);
        return Task.CompletedTask;
    }

    public Task Unsubscribe(string topic) => Task.FromResult(Topics.Remove(topic));
}
