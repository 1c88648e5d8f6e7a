namespace Studio.Game;

/// <summary>What is open for a while, again and again.</summary>
public static class RecurringWindow
{
    /// <summary>Finds the last window that has begun, and tells whether it is open: its last second belongs to it.</summary>
    /// <param name="firstStart">When the first one begins, in Unix seconds.</param>
    /// <param name="duration">How long each is open, in seconds.</param>
    /// <param name="period">From one to the next, in seconds; 0 when there is only one.</param>
    /// <param name="now">The time that is asked about.</param>
    /// <param name="start">When it began.</param>
    /// <param name="end">When it ends.</param>
    public static bool Find(long firstStart, long duration, long period, DateTime now, out DateTime start, out DateTime end)
    {
        long seconds = (long)Math.Floor(now.ToUnixTime());
        long since = period > 0 ? ((seconds - firstStart) % period + period) % period : seconds - firstStart;
        start = DateTimeExtensions.FromUnixTime(seconds - since);
        end = DateTimeExtensions.FromUnixTime(seconds - since + duration);
        return since >= 0 && since <= duration;
    }
}
