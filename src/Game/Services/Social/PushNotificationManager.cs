namespace Studio.Game;

/// <summary>Messages that the services send to the device. A desktop takes none.</summary>
public sealed class PushNotificationManager
{
    public Task<bool> PromptForPermissions() => Task.FromResult(false);

    public Task<bool> ClearBadgeCount() => Task.FromResult(true);
}
