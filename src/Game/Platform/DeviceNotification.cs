namespace Studio.Game;

/// <summary>A message as the device shows it.</summary>
/// <param name="FireTime">When, in UTC.</param>
/// <param name="LargeIcon">The name of a picture, or empty.</param>
/// <param name="Data">Comes back to the game when the player opens the message.</param>
public sealed record DeviceNotification(DateTime FireTime, string Title, string Text, string LargeIcon, string Data);
