namespace Studio.Game;

/// <summary>Short ways to the game's time.</summary>
public static class GameTime
{
    public static DateTime Now => ServiceLocator.Time.GameTime;

    public static DateTime NowLocal => ServiceLocator.Time.LocalTime;

    /// <summary>Midnight at the start of the local day, of no time zone.</summary>
    public static DateTime NowToday => DateTime.SpecifyKind(NowLocal.Date, DateTimeKind.Unspecified);

    /// <summary>Eight hours behind UTC all the year.</summary>
    public static DateTime NowPST => Now.AddHours(-8);

    /// <summary>Five hours behind UTC all the year.</summary>
    public static DateTime NowEST => Now.AddHours(-5);

    private static TimeZoneInfo Zone => GameApp.Current.Clock.LocalTimeZone;

    /// <summary>What the player's clock shows at an instant.</summary>
    public static DateTime ToLocal(DateTime utc) => TimeZoneInfo.ConvertTimeFromUtc(DateTime.SpecifyKind(utc, DateTimeKind.Utc), Zone);

    /// <summary>The instant of a time on the player's clock. One that the clocks skip in spring is an hour later.</summary>
    public static DateTime ToUtc(DateTime local)
    {
        local = DateTime.SpecifyKind(local, DateTimeKind.Unspecified);
        return TimeZoneInfo.ConvertTimeToUtc(Zone.IsInvalidTime(local) ? local.AddHours(1) : local, Zone);
    }

    /// <summary>The last time until now that the player's clock showed an hour.</summary>
    public static DateTime LastLocalHour(DateTime now, int localHour)
    {
        var today = ToLocal(now).Date;
        var hour = ToUtc(today.AddHours(localHour));
        return hour <= now ? hour : ToUtc(today.AddDays(-1).AddHours(localHour));
    }
}
