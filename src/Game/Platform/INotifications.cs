namespace Studio.Game;

/// <summary>Notifications that the device shows while the player is away.</summary>
public interface INotifications
{
    /// <summary>Raised with the notification's data when the player opens it. If a notification started the app, it is reported first.</summary>
    event Action<string>? Opened;

    /// <summary>Schedules these notifications. Replaces all that haven't been shown yet.</summary>
    void Schedule(IReadOnlyList<DeviceNotification> notifications);
}
