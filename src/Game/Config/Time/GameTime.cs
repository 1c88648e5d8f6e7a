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
}
