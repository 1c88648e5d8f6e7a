namespace Studio.Game;

/// <summary>Days and weekdays of a calendar.</summary>
public static class TimeUtils
{
    private static readonly TimeSpan _pacificOffset = TimeSpan.FromHours(7);

    public static int GetDaysSince(DateTime startDate, DateTime endDate) => (endDate - startDate).Days;

    public static DateTime GetStartOfDay(DateTime currentTime) => currentTime.Date;

    /// <summary>Never the current day.</summary>
    public static DateTime GetNextInstanceOfDayOfWeek(DateTime currentTime, DayOfWeek day) => GetInstanceOfDayOfWeek(currentTime, day, 1);

    /// <summary>The current day when it is the right one.</summary>
    public static DateTime GetPreviousInstanceOfDayOfWeek(DateTime currentTime, DayOfWeek day) =>
        GetInstanceOfDayOfWeek(currentTime, day, -1);

    /// <summary>Steps by so many days until the weekday is right. Only steps forward leave the current day out.</summary>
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

    /// <summary>The device's time seven hours behind UTC.</summary>
    public static DateTime GetPacificDate() => GameApp.Current.Clock.UtcNow - _pacificOffset;
}
