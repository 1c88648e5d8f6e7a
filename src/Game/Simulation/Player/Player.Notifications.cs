namespace Studio.Game;

// Kept for older features and does nothing. Notifications are now scheduled by their own manager.
public sealed partial class Player
{
    public Task<bool> SchedulePushNotificationForTime(string title, string body, int hourOfDay, string pushNotifId) => Task.FromResult(true);

    public Task<bool> SendPushNotif(string title, string body, DateTime? sendOn, string pushNotifId) => Task.FromResult(true);

    public Task<bool> ClearBadgeCount() => Task.FromResult(true);
}
