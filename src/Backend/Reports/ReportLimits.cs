using System.Net;

namespace Studio.Backend;

/// <summary>Limits how much games can report: what they have collected in a week offline, then as much as normal play produces.</summary>
internal sealed class ReportLimits(TimeProvider time)
{
    private const int Unit = 1 << 10;
    private readonly Attempts _ofPlayer = new(16 << 10, TimeSpan.FromSeconds(2), time);
    private readonly SenderAttempts _ofAddress = new(128 << 10, TimeSpan.FromSeconds(0.25), time);

    /// <summary>Returns true if a report of this length may be sent.</summary>
    public bool Has(IPAddress? sender, long bytes) => _ofAddress.Has(sender, Measure(bytes));

    /// <summary>Counts a report that has arrived. Returns false if it exceeds the limit.</summary>
    /// <param name="playerId">0 if nobody has signed in.</param>
    public bool Take(IPAddress? sender, long playerId, long bytes)
    {
        int units = Measure(bytes);
        return (playerId == 0 || _ofPlayer.Take(FormattableString.Invariant($"{playerId}"), units)) && _ofAddress.Take(sender, count: units);
    }

    private static int Measure(long bytes) => 1 + (int)(bytes / Unit);
}
