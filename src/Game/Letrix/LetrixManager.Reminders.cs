namespace Studio.Game;

// Reminds players who are away of a new word.
public sealed partial class LetrixManager
{
    private const int ReminderDays = 5;

    /// <summary>
    /// Schedules a reminder for each of the next days, at the hour of the new word, unless the player hasn't played the word game for a long time.
    /// </summary>
    public void ScheduleLocalNotifications()
    {
        if (GameState.Player is not { } player || !IsFeatureUnlocked)
        {
            return;
        }

        var now = GameTime.Now;
        if (!player.TryGetTimerDateTime(InteractTimer, out var lastPlayed))
        {
            SetTimerCommand.Create(InteractTimer, now).Enqueue().WrapErrors();
        }
        else if (now - lastPlayed > TimeSpan.FromDays(ReminderDays))
        {
            return;
        }

        if (GetBoard(EasyBoardEtid)?.TimeLimited?.StartDate is not { } start)
        {
            return;
        }

        var zone = start.Type == DateType.Local ? GameApp.Current.Clock.LocalTimeZone : TimeZoneInfo.Utc;
        var first = TimeZoneInfo.ConvertTimeFromUtc(now, zone).Date.AddHours(start.Hour);
        if (ToUtc(first, zone) <= now)
        {
            first = first.AddDays(1);
        }

        for (int day = 0; day < ReminderDays; day++)
        {
            ServiceLocator.LocalNotifs.ScheduleLocalNotification(
                ToUtc(first.AddDays(day), zone),
                Loc.alize(LocalizationSheet.Notifications, "letrix_daily_notif"),
                title: "",
                largeIcon: "",
                LocalNotifManager.StatsLetrix,
                LocalNotifManager.StatsNew,
                link: "");
        }
    }

    private static DateTime ToUtc(DateTime time, TimeZoneInfo zone) =>
        // If the hour is skipped because clocks go forward, the reminder comes an hour later.
        TimeZoneInfo.ConvertTimeToUtc(DateTime.SpecifyKind(zone.IsInvalidTime(time) ? time.AddHours(1) : time, DateTimeKind.Unspecified), zone);
}
