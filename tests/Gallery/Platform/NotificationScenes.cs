using Studio.Game;

namespace Studio.Gallery;

public static class NotificationScenes
{
    /// <summary>A long notification from the device above the game.</summary>
    public static void Banner() => SampleGame.OverLobby(() => NotificationBanner.Show(
        new DeviceNotification(default, "Zomper", "Your dice have been practicing. Have you? The table is set, and your seat is still warm.", "", ""), () => { }));
}
