namespace Studio.Game;

// Notifications about the piggy bank for players who are away.
public sealed partial class PiggyBankManager
{
    private const int EveningHour = 19;

    /// <summary>Schedules an evening notification that the bank can be opened. Uses the same cooldown as the reminder in the game.</summary>
    public void ScheduleLocalNotifications()
    {
        if (!IsUnlocked || !CanPurchase)
        {
            return;
        }

        var now = GameTime.Now;
        var earliest = GetState()!.NextPurchaseReminderAt?.ToDateTime() is { } next && next > now ? next : now;
        if (LocalNotifManager.TryGetDesiredNotifTime(EveningHour, earliest, earliest.AddDays(2), out var time))
        {
            ServiceLocator.LocalNotifs.ScheduleLocalNotification(
                time, Loc.alize(LocalizationSheet.Notifications, "piggy_bank_ready"), "", "", LocalNotifManager.StatsPiggyBank, LocalNotifManager.StatsNew, "");
        }
    }
}
