using System.Globalization;

namespace Studio.Game;

/// <summary>Formats times for players.</summary>
public static partial class StringUtils
{
    /// <summary>
    /// Formats a time in the player's language, beginning with its largest unit, for example "2d 3h". Units that are zero are left out.
    /// </summary>
    public static string FormatTime(TimeSpan ts, int maxParts)
    {
        (int Count, Func<string> Text)[] units =
        [
            (ts.Days, () => Loc.alize("timer_unit_days_short", "numDays", FormatNumber(ts.Days))),
            (ts.Hours, () => Loc.alize("timer_unit_hours_short", "numHours", FormatNumber(ts.Hours))),
            (ts.Minutes, () => Loc.alize("timer_unit_minutes_short", "numMinutes", FormatNumber(ts.Minutes))),
            (ts.Seconds, () => Loc.alize("timer_unit_seconds_short", "numSeconds", Two(ts.Seconds))),
        ];
        return string.Join(' ', units.SkipWhile(unit => unit.Count < 1).Take(maxParts).Where(unit => unit.Count > 0).Select(unit => unit.Text()));
    }

    /// <summary>Returns for example "1 day" or "3 days".</summary>
    public static string FormatDays(int days) => Loc.alize(days == 1 ? "num_day_single" : "num_day_plural", "num", FormatNumber(days));

    /// <summary>Returns hours, minutes and seconds, for example 26:00:05.</summary>
    public static string FormatTimeDigital(TimeSpan ts) => $"{Two((int)ts.TotalHours)}:{Two(ts.Minutes)}:{Two(ts.Seconds)}";

    /// <summary>Returns hours, minutes and seconds, without the hours if they are zero.</summary>
    public static string FormatTimeDigitalExcludeZeroHours(TimeSpan ts) =>
        ts.TotalHours < 1 ? $"{Two(ts.Minutes)}:{Two(ts.Seconds)}" : FormatTimeDigital(ts);

    /// <summary>Returns minutes and seconds, for example 75:05.</summary>
    public static string FormatTimeDigitalShort(TimeSpan ts) => $"{Two((int)ts.TotalMinutes)}:{Two(ts.Seconds)}";

    /// <summary>Returns hours and minutes, or minutes and seconds below one hour.</summary>
    public static string FormatTimeDigitalTwoParts(TimeSpan ts) =>
        ts.TotalHours < 1 ? $"{Two(ts.Minutes)}:{Two(ts.Seconds)}" : $"{Two((int)ts.TotalHours)}:{Two(ts.Minutes)}";

    /// <summary>Returns hours, minutes and seconds, without whole days.</summary>
    public static string FormatTimeDigitalThreeParts(TimeSpan ts) => $"{Two(ts.Hours)}:{Two(ts.Minutes)}:{Two(ts.Seconds)}";

    /// <summary>Returns days and hours in words, or digits below one day.</summary>
    public static string FormatTimeWithDays(TimeSpan ts)
    {
        if (ts.Days < 1)
        {
            return FormatTimeDigitalThreeParts(ts);
        }

        string days = Plain(ts.Days);
        string hours = Plain(ts.Hours);
        return Loc.alize("format_time_day" + (ts.Days == 1 ? "" : "_plural"), "days", days, "hours", hours, "day", days, "hour", hours);
    }

    /// <summary>Returns a short English text.</summary>
    public static string FormatTimeShort(TimeSpan ts, bool includeComma)
    {
        string separator = includeComma ? ", " : " ";
        return ts switch
        {
            { TotalDays: > 1, Days: >= 2, Hours: 0 } => $"{Plain(ts.Days)} days",
            { TotalDays: > 1, Days: >= 2 } => $"{Plain(ts.Days)}d{separator}{Plain(ts.Hours)} hr",
            { TotalDays: > 1, Hours: 0 } => $"{Plain(ts.Days)} day",
            { TotalDays: > 1 } => $"{Plain(ts.Days)}d{separator}{Plain(ts.Hours)}h",
            { TotalHours: > 1 } => $"{Plain(ts.Hours)}h{separator}{Plain(ts.Minutes)}m",
            { TotalMinutes: > 1 } => $"{Plain(ts.Minutes)}:{Two(ts.Seconds)}",
            _ => ts.TotalSeconds.ToString("N0", LocaleUtils.Culture) + "s",
        };
    }

    /// <summary>Returns a longer English text.</summary>
    public static string FormatTimeShortLong(TimeSpan ts) => ts switch
    {
        { TotalDays: > 1, Days: >= 2 } => $"{Plain(ts.Days)} days, {Plain(ts.Hours)}{(ts.Hours > 1 ? " hours" : " hour")}",
        { TotalDays: > 1 } => $"{Plain(ts.Days)} day, {Plain(ts.Hours)} hours",
        { TotalHours: > 1 } => $"{Plain(ts.Hours)}{(ts.Hours > 1 ? "hr, " : " hr, ")}{Plain(ts.Minutes)}min, {Plain(ts.Seconds)}s",
        { TotalMinutes: > 1 } => $"{Plain(ts.Minutes)}:{Two(ts.Seconds)}",
        _ => ts.TotalSeconds.ToString(LocaleUtils.Culture) + "s",
    };

    /// <summary>Returns how long ago something was, in the player's language.</summary>
    public static string FormatAgo(TimeSpan ts) => ts switch
    {
        { TotalDays: > 14 } => Loc.alize("ago_weeks", "amount", "2"),
        { TotalHours: > 48 } => Loc.alize("ago_days", "amount", FormatNumber((int)ts.TotalDays)),
        { TotalHours: > 24 } => Loc.alize("ago_yesterday"),
        { TotalHours: > 2 } => Loc.alize("ago_hours", "amount", FormatNumber((int)ts.TotalHours)),
        { TotalHours: >= 1 } => Loc.alize("ago_hour"),
        { TotalMinutes: >= 2 } => Loc.alize("ago_minutes", "amount", FormatNumber((int)ts.TotalMinutes)),
        _ => Loc.alize("ago_recent"),
    };

    /// <param name="timeStamp">Unix seconds.</param>
    public static string FormatAgo(long timeStamp) => FormatAgo(TimeSpan.FromSeconds(GameTime.Now.ToUnixTime() - timeStamp));

    private static string Two(int number) => number.ToString("00", CultureInfo.InvariantCulture);

    private static string Plain(int number) => number.ToString(CultureInfo.InvariantCulture);
}
