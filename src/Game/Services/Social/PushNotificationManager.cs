namespace Studio.Game;

/// <summary>Messages that the services send to the device. A desktop takes none.</summary>
public sealed class PushNotificationManager
{
    public Task<bool> PromptForPermissions() => Task.FromResult(false);

    /// <summary>The address that messages to this device go to; empty for a desktop.</summary>
    public Task<string> GetFirebaseTokenAsync() => Task.FromResult("");

    public Task<bool> ClearBadgeCount() => Task.FromResult(true);
}
