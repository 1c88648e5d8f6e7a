namespace Studio.Game;

// What a player who is away hears of the bank.
public sealed partial class PiggyBankManager
{
    private const int EveningHour = 19;

    /// <summary>Tells in the evening that the bank can be opened, as seldom as the game itself reminds of it.</summary>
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
