using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>Stores when the services were not running. Nobody could play then, so this time doesn't count towards any deadline.</summary>
internal static class TimeOff
{
    /// <summary>Maximum number of entries. This is enough for the longest period that is ever looked up.</summary>
    private const int MostKept = 300;

    /// <param name="now">When the services were started again, in Unix seconds.</param>
    /// <param name="seconds">
    /// How long they were not running. Negative if the clock was ahead and has been corrected; the time that it had added is then removed.
    /// </param>
    public static void Note(SqliteConnection connection, long now, long seconds)
    {
        connection.Run("DELETE FROM time_off WHERE ended_on > $now", ("$now", now));
        if (seconds > 0)
        {
            connection.Run(
                "INSERT INTO time_off VALUES ($now, $seconds) ON CONFLICT DO UPDATE SET seconds = seconds + $seconds", ("$now", now), ("$seconds", seconds));
        }

        connection.Run(
            "DELETE FROM time_off WHERE ended_on <= (SELECT ended_on FROM time_off ORDER BY ended_on DESC LIMIT 1 OFFSET $most)", ("$most", MostKept));
    }

    /// <summary>Returns the time since which the services have been running for the given number of seconds in total.</summary>
    public static long FindStart(SqliteConnection connection, long now, long seconds)
    {
        long start = now - seconds;
        foreach (var (endedOn, length) in connection.ReadAll(
            row => (row.GetInt64(0), row.GetInt64(1)), "SELECT ended_on, seconds FROM time_off ORDER BY ended_on DESC"))
        {
            if (endedOn <= start)
            {
                break;
            }

            start -= length;
        }

        return start;
    }
}
