namespace Studio.Game;

/// <summary>What each part of the game has to report. It waits through restarts of the game.</summary>
public sealed class ReportOutboxes
{
    private readonly Dictionary<string, ReportOutbox> _byProvider = [];

    public static ReportOutboxes Current => GameApp.Current.Services.Own<ReportOutboxes>();

    public ReportOutbox this[string provider] => _byProvider.TryGetValue(provider, out var outbox) ? outbox : _byProvider[provider] = new(provider);

    public void Update()
    {
        foreach (var outbox in _byProvider.Values)
        {
            outbox.Update();
        }
    }

    /// <summary>The game may be gone in a moment.</summary>
    public void Seal()
    {
        foreach (var outbox in _byProvider.Values)
        {
            outbox.Seal();
        }
    }
}
