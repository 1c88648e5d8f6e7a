namespace Studio.Backend;

/// <summary>Where a player can be notified. The token reaches the device; nobody but its player may know it.</summary>
internal sealed record Device(string DeviceId, string Platform, string Token);
