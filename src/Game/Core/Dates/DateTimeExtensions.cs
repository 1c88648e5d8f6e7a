namespace Studio.Game;

/// <summary>Converts Unix times, and computes the day and month numbers used by recurring features.</summary>
public static class DateTimeExtensions
{
    private const int SecondsPerDay = 86400;

    /// <summary>Returns Unix seconds with their fraction. The date is used as it is, whatever its <see cref="DateTime.Kind"/>.</summary>
    public static double ToUnixTime(this DateTime date) => (date - DateTime.UnixEpoch).TotalSeconds;

    public static DateTime FromUnixTime(long seconds) => DateTime.UnixEpoch.AddTicks(seconds * TimeSpan.TicksPerSecond);

    public static bool AreSameDay(DateTime a, DateTime b) => a.Date == b.Date;

    /// <summary>Returns the number of whole days since 1970, rounded toward zero.</summary>
    public static int DayIndex(this DateTime date) => (int)(date.ToUnixTime() / SecondsPerDay);

    /// <summary>Returns the year and month, for example "2027_1".</summary>
    public static string MonthIndex(this DateTime date) => $"{date.Year}_{date.Month}";
}
