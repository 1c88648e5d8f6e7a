namespace Studio.Game;

/// <summary>Push notifications, which reach the device even while the game is closed.</summary>
public interface IMessaging
{
    /// <summary>Raised when the device has a new push token.</summary>
    event Action<string>? TokenReceived;

    /// <summary>Raised when the device has shown a notification while the game is open.</summary>
    event Action? NotificationShown;

    /// <summary>True if the device supports push notifications.</summary>
    bool IsSupported { get; }

    /// <summary>Returns the device's push token, or an empty string if the player hasn't allowed notifications.</summary>
    Task<string> GetToken();

    /// <summary>Asks the player for permission. Completes when they have answered.</summary>
    Task RequestPermission();

    /// <summary>Subscribes the device to notifications about a topic.</summary>
    Task Subscribe(string topic);

    Task Unsubscribe(string topic);
}
