using System.Net;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>
/// Lets everybody do something a few times at once, and then once in a while, also when the services start anew. It belongs to the change that it
/// allows: what fails in the end costs nothing.
/// </summary>
/// <param name="kind">What is tried.</param>
internal sealed class KeptAttempts(string kind, int atOnce, TimeSpan interval, TimeProvider time)
{
    /// <summary>How long it matters that somebody has tried nothing.</summary>
    public static readonly TimeSpan Longest = TimeSpan.FromDays(7);

    /// <summary>Deletes what makes no difference any more.</summary>
    public static void Clear(SqliteConnection connection, long now) =>
        connection.Run("DELETE FROM kept_attempts WHERE fresh_on < $over", ("$over", (now - (long)Longest.TotalSeconds) * 1000));

    /// <summary>Takes one of the attempts that everybody behind a network address has together, or gives false when there is none.</summary>
    /// <param name="what">What is tried, where each has attempts of its own.</param>
    public bool Take(SqliteConnection connection, IPAddress? sender, string what = "") =>
        SenderAttempts.NamesOf(sender).All(group => Take(connection, $"{group.Name} {what}", 1, atOnce * group.Homes, interval / group.Homes, time.GetUtcNow()));

    /// <summary>Takes some of somebody's attempts, or gives false when there are fewer.</summary>
    /// <param name="since">Since when those count that were left; otherwise none are saved up.</param>
    public bool Take(SqliteConnection connection, string who, int count, DateTimeOffset since) => Take(connection, who, count, atOnce, interval, since);

    private bool Take(SqliteConnection connection, string who, int count, int most, TimeSpan pause, DateTimeOffset since)
    {
        // What lies further ahead than all attempts together comes from a clock that was wrong.
        var end = time.GetUtcNow() + (pause * most);
        var fresh = connection.ReadNumber("SELECT fresh_on FROM kept_attempts WHERE kind = $kind AND who = $who", ("$kind", kind), ("$who", who)) is { } kept
            && DateTimeOffset.FromUnixTimeMilliseconds(kept) is var last && last > since && last <= end ? last : since;
        fresh += pause * count;
        if (fresh > end)
        {
            return false;
        }

        connection.Run(
            "INSERT INTO kept_attempts VALUES ($kind, $who, $fresh) ON CONFLICT DO UPDATE SET fresh_on = $fresh",
            ("$kind", kind), ("$who", who), ("$fresh", fresh.ToUnixTimeMilliseconds()));
        return true;
    }
}
