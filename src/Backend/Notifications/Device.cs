namespace Studio.Backend;

/// <summary>A device on which a player can be notified. The token gives access to the device, so only its player may know it.</summary>
internal sealed record Device(string DeviceId, string Platform, string Token);
