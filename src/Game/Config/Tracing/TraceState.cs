namespace Studio.Game;

/// <summary>The data of the session that <see cref="Trace"/> records, and the entries that are waiting to be sent.</summary>
public sealed class TraceState
{
    public bool HasConfigured { get; set; }

    public bool IsLogging { get; set; }

    public bool IsPosting { get; set; }

    public List<TraceEntry> Queue { get; set; } = [];

    public Lock QueueLock { get; } = new();

    public HashSet<string> Seen { get; } = [];

    public long PlayerId { get; set; }

    public long AppId { get; set; } = GameConstants.AppId;

    public string ColorId { get; set; } = "";

    public string AppVersion { get; set; } = "";

    /// <summary>When the app was last paused, in real seconds since its start.</summary>
    public double SuspendStart { get; set; } = float.MinValue;

    public bool SupressSuspend { get; set; }

    public bool IgnoreNextResume { get; set; }
}
