using System.Collections.Concurrent;

namespace Studio.Game;

/// <summary>What each part of the game has to report. It waits through restarts of the game.</summary>
public sealed class ReportOutboxes
{
    private readonly ConcurrentDictionary<string, ReportOutbox> _byProvider = new();

    /// <summary>What an earlier game could not send any more goes on its way.</summary>
    public ReportOutboxes()
    {
        string folder = ReportOutbox.FolderOf("");
        foreach (string provider in Directory.Exists(folder) ? Directory.EnumerateDirectories(folder) : [])
        {
            _ = this[Path.GetFileName(provider)];
        }
    }

    public static ReportOutboxes Current => GameApp.Current.Services.Own<ReportOutboxes>();

    public ReportOutbox this[string provider] => _byProvider.GetOrAdd(provider, static name => new(name));

    /// <summary>Something is on its way to the services.</summary>
    public bool IsSending => _byProvider.Values.Any(outbox => outbox.IsSending);

    public void Update()
    {
        foreach (var outbox in _byProvider.Values)
        {
            outbox.Update();
        }
    }

    /// <summary>Waits until all that was sealed is on the device.</summary>
    public void FinishWriting()
    {
        foreach (var outbox in _byProvider.Values)
        {
            outbox.FinishWriting();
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
