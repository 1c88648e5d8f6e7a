namespace Studio.Game;

/// <summary>How long a time without adverts lasts, in words. Grants count it in minutes.</summary>
public static class AdFreeTime
{
    /// <summary>From this number of days on, time without adverts is shown as "for ever".</summary>
    private const int MostDays = 1000;

    private const double MinutesPerDay = 24 * 60;

    public static bool IsForEver(int minutes) => minutes / MinutesPerDay > MostDays;

    /// <summary>"30 days without ads".</summary>
    public static string InWords(int minutes)
    {
        if (IsForEver(minutes))
        {
            return Loc.alize(LocalizationSheet.Shop, "add_free_duration_forever");
        }

        int days = (int)Math.Round(minutes / MinutesPerDay);
        return Loc.alize(LocalizationSheet.Shop, days >= 2 ? "add_free_duration_days" : "add_free_duration_day", "amount", StringUtils.FormatNumber(days));
    }

    /// <summary>"30 days", or hours or minutes.</summary>
    public static string Short(int minutes)
    {
        var (days, hours) = (minutes / (24 * 60), minutes / 60);
        var (key, time) = days > 1 ? ("expires_in_days", days) : hours > 2 ? ("expires_in_hours", hours) : ("expires_in_minutes", minutes);
        return Loc.alize(key, "time", StringUtils.FormatNumber(time));
    }
}
