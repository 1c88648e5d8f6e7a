using System.Diagnostics;
using System.Globalization;

namespace Studio.Game;

/// <summary>
/// Shows scheduled notifications while the game is running, even in the background. Uses the system's notifications if available, otherwise a banner
/// in the game. The schedule is kept after the game closes, but notifications missed in the meantime aren't shown.
/// </summary>
public sealed class DesktopNotifications : INotifications, IUpdateable
{
    private static readonly Logger _log = Logger.For<DesktopNotifications>();
    private readonly string _path = Path.Combine(GameApp.Current.DataFolder, "notifications.json");
    private readonly Queue<DeviceNotification> _planned;

    public DesktopNotifications()
    {
        _planned = new(ReadPlan().OfType<Dictionary<string, object?>>().Select(Read).Where(n => n.FireTime > GameApp.Current.Clock.UtcNow));
        UpdateManager.Instance.Register(this);
    }

    public event Action<string>? Opened;

    public float UpdateFrequencySeconds => 1;

    /// <summary>Shows a notification through the system. Returns false if the system doesn't support it.</summary>
    public Func<DeviceNotification, bool> ShowOutside { get; init; } = NotifySend;

    public void Schedule(IReadOnlyList<DeviceNotification> notifications)
    {
        _planned.Clear();
        foreach (var notification in notifications.OrderBy(n => n.FireTime))
        {
            _planned.Enqueue(notification);
        }

        try
        {
            GameFile.WriteWhole(_path, System.Text.Encoding.UTF8.GetBytes(Json.Write(_planned.Select(Write))));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            _log.Warn($"Can't save the scheduled notifications, so they will be lost when the game closes: {e.Message}");
        }
    }

    public void Update()
    {
        while (_planned.TryPeek(out var next) && next.FireTime <= GameApp.Current.Clock.UtcNow)
        {
            _planned.Dequeue();
            if (!ShowOutside(next))
            {
                NotificationBanner.Show(next, () => Opened?.Invoke(next.Data)).WrapErrors();
            }
        }
    }

    private static bool NotifySend(DeviceNotification notification)
    {
        if (!OperatingSystem.IsLinux() || GameApp.Current.Engine is null or { Host.IsHeadless: true })
        {
            return false;
        }

        try
        {
            using var process = Process.Start("notify-send", ["--app-name", GameConstants.AppDisplayName, "--", notification.Title, notification.Text]);
            return true;
        }
        catch (System.ComponentModel.Win32Exception e)
        {
            _log.Info($"The system can't show notifications: {e.Message}");
            return false;
        }
    }

    /// <summary>Reads the saved schedule. An unreadable file is ignored, because the next schedule replaces it anyway.</summary>
    private List<object?> ReadPlan()
    {
        try
        {
            return Json.Read(GameFile.ReadText(_path)) as List<object?> ?? [];
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            _log.Warn($"Can't read the scheduled notifications: {e.Message}");
            return [];
        }
    }

    private static DeviceNotification Read(Dictionary<string, object?> map) => new(
        map.SafeGetDateTime("time"), map.SafeGetString("title"), map.SafeGetString("text"), map.SafeGetString("icon"), map.SafeGetString("data"));

    private static Dictionary<string, object?> Write(DeviceNotification notification) => new()
    {
        ["time"] = notification.FireTime.ToString("O", CultureInfo.InvariantCulture),
        ["title"] = notification.Title,
        ["text"] = notification.Text,
        ["icon"] = notification.LargeIcon,
        ["data"] = notification.Data,
    };
}
