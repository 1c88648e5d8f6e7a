namespace Studio.Game;

/// <summary>A date and time in content, either in UTC or in the player's local time. Parts that are 0 may stand for the current date.</summary>
public sealed partial class Date
{
    private DateTime Now => Type == DateType.Utc ? GameTime.Now : GameTime.NowLocal;

    /// <summary>True if the date can exist. Parts that are 0 match any value.</summary>
    public bool IsPossible => Year is >= 0 and <= 9999 && Month is >= 0 and <= 12 && Hour is >= 0 and < 24 && Minute is >= 0 and < 60 && Second is >= 0 and < 60
        && Day >= 0 && Day <= (Month == 0 ? 31 : DateTime.DaysInMonth(Year == 0 ? 2000 : Year, Month));

    /// <summary>Copies the parts of a date without converting the time zone.</summary>
    public static Date FromDateTime(DateTime dateTime, DateType type) => new()
    {
        Year = dateTime.Year,
        Month = dateTime.Month,
        Day = dateTime.Day,
        Hour = dateTime.Hour,
        Minute = dateTime.Minute,
        Second = dateTime.Second,
        Type = type,
    };

    /// <summary>Throws if the date is invalid, for example if the year is 0.</summary>
    public DateTime ToDateTime() => new(Year, Month, Day, Hour, Minute, Second, Type switch
    {
        DateType.Utc => DateTimeKind.Utc,
        DateType.Local => DateTimeKind.Local,
        _ => DateTimeKind.Unspecified,
    });

    /// <summary>
    /// Replaces the selected parts with those of the current time if they are 0. This changes the record, so clone shared content first.
    /// </summary>
    public void ConvertZerosToNow(bool year, bool month, bool day, bool hour, bool minute, bool second)
    {
        var now = Now;
        Year = year && Year == 0 ? now.Year : Year;
        Month = month && Month == 0 ? now.Month : Month;
        Day = day && Day == 0 ? now.Day : Day;
        Hour = hour && Hour == 0 ? now.Hour : Hour;
        Minute = minute && Minute == 0 ? now.Minute : Minute;
        Second = second && Second == 0 ? now.Second : Second;
    }

    public bool IsPast() => ToDateTime() <= Now;

    public bool IsFuture() => !IsPast();
}
