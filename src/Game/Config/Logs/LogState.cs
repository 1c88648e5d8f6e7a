using System.Collections.Concurrent;

namespace Studio.Game;

/// <summary>The logging settings and outputs of one game.</summary>
public sealed class LogState
{
    /// <summary>The percentage of players who send log lines, for each logger.</summary>
    public ConcurrentDictionary<string, int> SamplerRates { get; } = [];

    public int BaseSampleRate { get; set; } = 100;

    /// <summary>The percentage for lines that weren't written by the game's loggers.</summary>
    public int UnstructuredSampleRate { get; set; } = 100;

    public bool HasConfiguredMainGameAppender { get; set; }

    public RemoteLogAppender? RemoteAppender { get; set; }

    /// <summary>The number of engine exceptions that were sent to the trace.</summary>
    public int TracedExceptions { get; set; }

    /// <summary>The URL for uploading recent lines.</summary>
    public StorageUrl? FileUrl { get; set; }

    public RecentLogFile RecentLogs { get; } = new();
}
