namespace Studio.Game;

/// <summary>A notification shown by the device.</summary>
/// <param name="FireTime">When to show it, in UTC.</param>
/// <param name="LargeIcon">The name of a picture, or empty for none.</param>
/// <param name="Data">Returned to the game when the player opens the notification.</param>
public sealed record DeviceNotification(DateTime FireTime, string Title, string Text, string LargeIcon, string Data);
