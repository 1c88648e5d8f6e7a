namespace Studio.Game;

/// <summary>Finds days and weekdays.</summary>
public static class TimeUtils
{
    private static readonly TimeSpan _pacificOffset = TimeSpan.FromHours(7);

    public static int GetDaysSince(DateTime startDate, DateTime endDate) => (endDate - startDate).Days;

    public static DateTime GetStartOfDay(DateTime currentTime) => currentTime.Date;

    /// <summary>Never returns the current day.</summary>
    public static DateTime GetNextInstanceOfDayOfWeek(DateTime currentTime, DayOfWeek day) => GetInstanceOfDayOfWeek(currentTime, day, 1);

    /// <summary>Returns the current day if it is the right weekday.</summary>
    public static DateTime GetPreviousInstanceOfDayOfWeek(DateTime currentTime, DayOfWeek day) =>
        GetInstanceOfDayOfWeek(currentTime, day, -1);

    /// <summary>Moves by this number of days until the weekday is right. The current day only counts when moving back.</summary>
    public static DateTime GetInstanceOfDayOfWeek(DateTime currentTime, DayOfWeek day, int dayOffset)
    {
        if (dayOffset <= 0 && currentTime.DayOfWeek == day)
        {
            return currentTime.Date;
        }

        if (dayOffset % 7 == 0)
        {
            throw new ArgumentException("Zero is an invalid dayOffset");
        }

        do
        {
            currentTime = currentTime.AddDays(dayOffset);
        }
        while (currentTime.DayOfWeek != day);

        return currentTime.Date;
    }

    /// <summary>Returns the current time in California. It ignores winter time, so it is always seven hours behind UTC.</summary>
    public static DateTime GetPacificDate() => GameApp.Current.Clock.UtcNow - _pacificOffset;
}
