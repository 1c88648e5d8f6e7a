namespace Studio.Game;

/// <summary>Computes the times of something that opens regularly for a limited time.</summary>
public static class RecurringWindow
{
    /// <summary>Finds the latest window that has begun, and returns true if it is still open. Its last second counts as open.</summary>
    /// <param name="firstStart">The start of the first window, in Unix seconds.</param>
    /// <param name="duration">The length of each window, in seconds.</param>
    /// <param name="period">The time from one start to the next, in seconds; 0 if there is only one window.</param>
    /// <param name="now">The time to check.</param>
    /// <param name="start">The start of the window.</param>
    /// <param name="end">The end of the window.</param>
    public static bool Find(long firstStart, long duration, long period, DateTime now, out DateTime start, out DateTime end)
    {
        long seconds = (long)Math.Floor(now.ToUnixTime());
        long since = period > 0 ? ((seconds - firstStart) % period + period) % period : seconds - firstStart;
        start = DateTimeExtensions.FromUnixTime(seconds - since);
        end = DateTimeExtensions.FromUnixTime(seconds - since + duration);
        return since >= 0 && since <= duration;
    }
}
