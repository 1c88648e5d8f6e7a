namespace Studio.Game;

/// <summary>Formats the duration of ad-free time, which grants specify in minutes.</summary>
public static class AdFreeTime
{
    /// <summary>Ad-free time of more than this many days is shown as unlimited.</summary>
    private const int MostDays = 1000;

    private const double MinutesPerDay = 24 * 60;

    public static bool IsForEver(int minutes) => minutes / MinutesPerDay > MostDays;

    /// <summary>Returns a text such as "30 days without ads".</summary>
    public static string InWords(int minutes)
    {
        if (IsForEver(minutes))
        {
            return Loc.alize(LocalizationSheet.Shop, "add_free_duration_forever");
        }

        int days = (int)Math.Round(minutes / MinutesPerDay);
        return Loc.alize(LocalizationSheet.Shop, days >= 2 ? "add_free_duration_days" : "add_free_duration_day", "amount", StringUtils.FormatNumber(days));
    }

    /// <summary>Returns a text such as "30 days", in days, hours or minutes.</summary>
    public static string Short(int minutes)
    {
        var (days, hours) = (minutes / (24 * 60), minutes / 60);
        var (key, time) = days > 1 ? ("expires_in_days", days) : hours > 2 ? ("expires_in_hours", hours) : ("expires_in_minutes", minutes);
        return Loc.alize(key, "time", StringUtils.FormatNumber(time));
    }
}
