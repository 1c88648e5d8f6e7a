namespace Studio.Game;

/// <summary>Plans the device's messages to a player who is away. Nothing shows them yet.</summary>
public sealed class LocalNotifManager
{
    private static readonly Logger _log = Logger.For<LocalNotifManager>();
    private readonly List<LocalNotification> _scheduled = [];

    public IReadOnlyList<LocalNotification> Scheduled => _scheduled;

    /// <summary>Plans a message, unless its time is over.</summary>
    public void ScheduleLocalNotification(
        DateTime utcTime, string body, string title, string largeIcon, string statsId, string statsExtra, string link)
    {
        if (utcTime < GameApp.Current.Clock.UtcNow)
        {
            _log.Error($"Requested a local notification in the past {utcTime}");
            return;
        }

        _scheduled.Add(new LocalNotification(utcTime, body, title, largeIcon, statsId, statsExtra, link));
    }
}
