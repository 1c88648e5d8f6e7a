namespace Studio.Game;

/// <summary>The way by which services reach a device while the game is closed.</summary>
public interface IMessaging
{
    /// <summary>The device has another address.</summary>
    event Action<string>? TokenReceived;

    /// <summary>The device has shown a notification while the game is open.</summary>
    event Action? NotificationShown;

    /// <summary>Some devices take no messages at all.</summary>
    bool IsSupported { get; }

    /// <summary>Gives the device's address; empty while the player allows no messages.</summary>
    Task<string> GetToken();

    /// <summary>Asks the player, and ends with the answer.</summary>
    Task RequestPermission();

    /// <summary>Lets messages to all who care for something come here too.</summary>
    Task Subscribe(string topic);

    Task Unsubscribe(string topic);
}
