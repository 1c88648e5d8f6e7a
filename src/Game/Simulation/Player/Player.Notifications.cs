namespace Studio.Game;

// The device's messages are planned by their own manager; these calls of older features do nothing.
public sealed partial class Player
{
    public Task<bool> SchedulePushNotificationForTime(string title, string body, int hourOfDay, string pushNotifId) => Task.FromResult(true);

    public Task<bool> SendPushNotif(string title, string body, DateTime? sendOn, string pushNotifId) => Task.FromResult(true);

    public Task<bool> ClearBadgeCount() => Task.FromResult(true);
}
