namespace Studio.Game;

/// <summary>Shortcuts for reading and converting the game's time.</summary>
public static class GameTime
{
    public static DateTime Now => ServiceLocator.Time.GameTime;

    public static DateTime NowLocal => ServiceLocator.Time.LocalTime;

    /// <summary>The start of the local day, with an unspecified time zone.</summary>
    public static DateTime NowToday => DateTime.SpecifyKind(NowLocal.Date, DateTimeKind.Unspecified);

    /// <summary>Always eight hours behind UTC, also in summer.</summary>
    public static DateTime NowPST => Now.AddHours(-8);

    /// <summary>Always five hours behind UTC, also in summer.</summary>
    public static DateTime NowEST => Now.AddHours(-5);

    private static TimeZoneInfo Zone => GameApp.Current.Clock.LocalTimeZone;

    /// <summary>Converts UTC to the player's local time.</summary>
    public static DateTime ToLocal(DateTime utc) => TimeZoneInfo.ConvertTimeFromUtc(DateTime.SpecifyKind(utc, DateTimeKind.Utc), Zone);

    /// <summary>Converts the player's local time to UTC. Times that are skipped when daylight saving time begins are moved one hour ahead.</summary>
    public static DateTime ToUtc(DateTime local)
    {
        local = DateTime.SpecifyKind(local, DateTimeKind.Unspecified);
        return TimeZoneInfo.ConvertTimeToUtc(Zone.IsInvalidTime(local) ? local.AddHours(1) : local, Zone);
    }

    /// <summary>Returns the latest time, up to now, at which the player's clock showed this hour.</summary>
    public static DateTime LastLocalHour(DateTime now, int localHour)
    {
        var today = ToLocal(now).Date;
        var hour = ToUtc(today.AddHours(localHour));
        return hour <= now ? hour : ToUtc(today.AddDays(-1).AddHours(localHour));
    }
}
