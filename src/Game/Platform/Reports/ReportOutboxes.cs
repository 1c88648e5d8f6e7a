using System.Collections.Concurrent;

namespace Studio.Game;

/// <summary>The report queues of all providers. They are kept when the game restarts.</summary>
public sealed class ReportOutboxes
{
    private readonly ConcurrentDictionary<string, ReportOutbox> _byProvider = new();

    /// <summary>Opens the existing queues, to send batches left over from an earlier run.</summary>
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

    /// <summary>True while there are batches to send.</summary>
    public bool IsSending => _byProvider.Values.Any(outbox => outbox.IsSending);

    public void Update()
    {
        foreach (var outbox in _byProvider.Values)
        {
            outbox.Update();
        }
    }

    /// <summary>Waits until all batches have been written to the device.</summary>
    public void FinishWriting()
    {
        foreach (var outbox in _byProvider.Values)
        {
            outbox.FinishWriting();
        }
    }

    /// <summary>Writes all pending events to the device, because the game may be about to close.</summary>
    public void Seal()
    {
        foreach (var outbox in _byProvider.Values)
        {
            outbox.Seal();
        }
    }
}
