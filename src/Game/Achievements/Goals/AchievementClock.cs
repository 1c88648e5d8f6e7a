namespace Studio.Game;

/// <summary>The player's own days, by which goals change.</summary>
internal static class AchievementClock
{
    private static TimeZoneInfo Zone => GameApp.Current.Clock.LocalTimeZone;

    /// <summary>The day of the player's clock, also before the game's time is known from the services.</summary>
    public static DateTime Today => ToLocal(GameTime.Now).Date;

    /// <summary>The instant of a time on the player's clock. One that the clocks skip in spring is an hour later.</summary>
    public static DateTime ToUtc(DateTime local)
    {
        local = DateTime.SpecifyKind(local, DateTimeKind.Unspecified);
        return TimeZoneInfo.ConvertTimeToUtc(Zone.IsInvalidTime(local) ? local.AddHours(1) : local, Zone);
    }

    public static DateTime ToLocal(DateTime utc) => TimeZoneInfo.ConvertTimeFromUtc(DateTime.SpecifyKind(utc, DateTimeKind.Utc), Zone);
}
