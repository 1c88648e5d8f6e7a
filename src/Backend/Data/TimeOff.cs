using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>Knows when the services were away. Nobody could play then, so that time counts against nobody.</summary>
internal static class TimeOff
{
    /// <summary>More than there are in the longest time that anybody looks back.</summary>
    private const int MostKept = 300;

    /// <param name="now">When the services came back, in Unix seconds.</param>
    /// <param name="seconds">Below 0 when a clock that was ahead has been set back: what it added was never.</param>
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

    /// <summary>Gives the moment since which the services have been there for so many seconds.</summary>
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
