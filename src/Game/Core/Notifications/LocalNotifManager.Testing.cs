namespace Studio.Game;

/// <summary>Lets developers see messages come and go.</summary>
public sealed partial class LocalNotifManager
{
    private const string TestLink = "test";

    /// <summary>Plans a message for each of the next ten minutes.</summary>
    public void ScheduleTestNotifications()
    {
        for (int minute = 1; minute <= 10; minute++)
        {
            ScheduleLocalNotificationSeconds(minute * 60, $"{GameState.SessionId} - {minute} minutes", "Test Notification", link: TestLink);
        }
    }

    /// <summary>Follows the link of the message that opened the game; only the developers' own leads anywhere.</summary>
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
