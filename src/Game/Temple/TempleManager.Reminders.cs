namespace Studio.Game;

// Reminds players of the temple while they are away.
public sealed partial class TempleManager
{
    private const int EveningHour = 18;

    /// <summary>Schedules reminders for the opening of the temple and, if pickaxes are left, for its last evening.</summary>
    public void ScheduleLocalNotifications()
    {
        var now = GameTime.Now;
        if (!IsUnlocked || GetEntityTemplate()?.Components?.Temple?.Schedule is null)
        {
            return;
        }

        Plan(GetNextStart(now), GetNextStart(now).AddDays(2), "temple_opens", LocalNotifManager.StatsNew);
        if (IsActive && Pickaxes > 0 && GetStartEndTime(now, out _, out var end))
        {
            var lastDay = end.AddDays(-1);
            Plan(lastDay > now ? lastDay : now, end, "temple_closes", LocalNotifManager.StatsEnding);
        }

        static void Plan(DateTime from, DateTime until, string key, string kind)
        {
            if (LocalNotifManager.TryGetDesiredNotifTime(EveningHour, from, until, out var time))
            {
                ServiceLocator.LocalNotifs.ScheduleLocalNotification(
                    time, Loc.alize(LocalizationSheet.Notifications, key), "", "", LocalNotifManager.StatsTemple, kind, "", isLastCall: kind == LocalNotifManager.StatsEnding);
            }
        }
    }
}
