namespace Studio.Game;

/// <summary>Unix times, and the days and months that repeating things are counted by.</summary>
public static class DateTimeExtensions
{
    private const int SecondsPerDay = 86400;

    /// <summary>Seconds with their fraction. The date is taken as it stands, whatever its kind.</summary>
    public static double ToUnixTime(this DateTime date) => (date - DateTime.UnixEpoch).TotalSeconds;

    public static DateTime FromUnixTime(long seconds) => DateTime.UnixEpoch.AddTicks(seconds * TimeSpan.TicksPerSecond);

    public static bool AreSameDay(DateTime a, DateTime b) => a.Date == b.Date;

    /// <summary>Whole days since 1970, toward zero.</summary>
    public static int DayIndex(this DateTime date) => (int)(date.ToUnixTime() / SecondsPerDay);

    /// <summary>The month with its year, for example "2027_1".</summary>
    public static string MonthIndex(this DateTime date) => $"{date.Year}_{date.Month}";
}
