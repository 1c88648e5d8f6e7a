namespace Studio.Game;

/// <summary>Lets developers test notifications.</summary>
public sealed partial class LocalNotifManager
{
    private const string TestLink = "test";

    /// <summary>Schedules a notification for each of the next ten minutes.</summary>
    public void ScheduleTestNotifications()
    {
        for (int minute = 1; minute <= 10; minute++)
        {
            ScheduleLocalNotificationSeconds(minute * 60, $"{GameState.SessionId} - {minute} minutes", "Test Notification", link: TestLink);
        }
    }

    /// <summary>Follows the link of the notification that opened the game. Only test notifications have one that does anything.</summary>
    public bool TryLinking()
    {
        if (Link != TestLink)
        {
            return false;
        }

        ConfirmDialog.Display(ConfirmDisposition.Neutral, "Link Test", "Testing notification linking", callback: null);
        return true;
    }
}
