using System.Collections.Concurrent;

namespace Studio.Game;

/// <summary>What one game's logging is set to, and where its lines go.</summary>
public sealed class LogState
{
    /// <summary>For each logger, the percentage of players who send its lines.</summary>
    public ConcurrentDictionary<string, int> SamplerRates { get; } = [];

    public int BaseSampleRate { get; set; } = 100;

    /// <summary>The rate of lines that no logger of the game wrote.</summary>
    public int UnstructuredSampleRate { get; set; } = 100;

    public bool HasConfiguredMainGameAppender { get; set; }

    public RemoteLogAppender? RemoteAppender { get; set; }

    /// <summary>How many exceptions of the engine the trace has got.</summary>
    public int TracedExceptions { get; set; }

    /// <summary>Where the recent lines may be uploaded to.</summary>
    public StorageUrl? FileUrl { get; set; }

    public RecentLogFile RecentLogs { get; } = new();
}
