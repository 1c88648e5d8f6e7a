namespace Studio.Game;

/// <summary>The device's messages to a player who is away.</summary>
public interface INotifications
{
    /// <summary>The player has opened a message; gives its data. The one that opened the app comes first.</summary>
    event Action<string>? Opened;

    /// <summary>Plans these messages in the place of all that have not been shown yet.</summary>
    void Schedule(IReadOnlyList<DeviceNotification> notifications);
}
