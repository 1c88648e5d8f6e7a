using System.Net;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>
/// A rate limit that is stored in the database, so it survives restarts of the services. Attempts are used in the same transaction as the change that
/// they allow, so a change that fails costs none.
/// </summary>
/// <param name="kind">The name of what is limited.</param>
internal sealed class KeptAttempts(string kind, int atOnce, TimeSpan interval, TimeProvider time)
{
    /// <summary>How long unused attempts can be saved up.</summary>
    public static readonly TimeSpan Longest = TimeSpan.FromDays(7);

    /// <summary>Deletes entries that no longer have any effect.</summary>
    public static void Clear(SqliteConnection connection, long now) =>
        connection.Run("DELETE FROM kept_attempts WHERE fresh_on < $over", ("$over", (now - (long)Longest.TotalSeconds) * 1000));

    /// <summary>Uses an attempt of a network address, which all players behind it share. Returns false if none is left.</summary>
    /// <param name="what">Distinguishes separate limits of the same kind, such as one for each code.</param>
    public bool Take(SqliteConnection connection, IPAddress? sender, string what = "") =>
        SenderAttempts.NamesOf(sender).All(group => Take(connection, $"{group.Name} {what}", 1, atOnce * group.Homes, interval / group.Homes, time.GetUtcNow()));

    /// <summary>Uses some attempts. Returns false, without using any, if there aren't enough.</summary>
    /// <param name="since">The time since which unused attempts have been saved up. With the current time, none are.</param>
    public bool Take(SqliteConnection connection, string who, int count, DateTimeOffset since) => Take(connection, who, count, atOnce, interval, since);

    private bool Take(SqliteConnection connection, string who, int count, int most, TimeSpan pause, DateTimeOffset since)
    {
        // A stored time that is further ahead than possible comes from a wrong clock, and is ignored.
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
