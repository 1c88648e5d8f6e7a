using System.Globalization;

namespace Studio.Game;

/// <summary>
/// Schedules notifications for players who are away. Each time the player leaves, all features are asked again for their notifications.
/// </summary>
public sealed partial class LocalNotifManager(INotifications? device = null)
{
    public const int MinDelaySeconds = 10;

    /// <summary>The earliest and latest local hours at which notifications are shown.</summary>
    private const int EarliestHour = 9;
    private const int LatestHour = 19;

    /// <summary>More notifications than this would annoy players who have closed the game.</summary>
    private const int MostPerDay = 2;

    /// <summary>After this many days of absence, players get only one notification every <see cref="DaysBetween"/> days.</summary>
    private const int DaysWithDailyCalls = 7;
    private const int DaysBetween = 3;

    private const string TurnKey = "reminder_";
    private const string PlanKey = "reminders_planned";

    private static readonly Logger _log = Logger.For<LocalNotifManager>();
    private static readonly (int Hours, string Key)[] _retention =
        [(24, "retention_1d"), (72, "retention_3d"), (120, "retention_5d"), (168, "retention_7d"), (336, "retention_14d"), (720, "retention_30d")];

    private readonly List<PendingNotification> _pendingNotifications = [];
    private bool _isOver;

    public INotifications Device { get; } = device ?? new DesktopNotifications();

    public IReadOnlyList<PendingNotification> PendingNotifications => _pendingNotifications;

    /// <summary>The link of the notification that the player opened last.</summary>
    public string Link { get; private set; } = "";

    /// <summary>The game's time, in which features schedule. The device gets delays instead of times, since its clock may differ.</summary>
    private static DateTime Now => GameTime.Now;

    public void Init() => GameApp.Current.UntilRestart(() => Device.Opened += NotificationClicked, () => Device.Opened -= NotificationClicked);

    /// <summary>Schedules all notifications again. Keeps the old ones if there is no player, or if the texts aren't loaded.</summary>
    public void DoFullSchedule()
    {
        if (_isOver || GameState.Player is null || !ServiceLocator.LocalizationManager.IsFullyLoaded)
        {
            return;
        }

        _pendingNotifications.Clear();
        GameFeatures.Reminders.ForEach(feature => feature.ScheduleLocalNotifications());
        ScheduleRetentionNotifications();
        FlushPendingNotifications();
    }

    /// <summary>Removes all notifications. A player who is here needs none, and playing would make them wrong.</summary>
    public void ClearAllScheduledLocalNotifs()
    {
        _pendingNotifications.Clear();
        FlushPendingNotifications();
    }

    /// <summary>Removes all notifications, because the player has moved to another device, which schedules its own.</summary>
    public void TakeBack()
    {
        _isOver = true;
        ClearAllScheduledLocalNotifs();
    }

    /// <summary>Schedules a notification, unless its time has passed. Notifications at night are delayed until the morning.</summary>
    /// <param name="isUrgent">
    /// Shows the notification at exactly this time, even at night, because it would be wrong later or because the player is waiting for it.
    /// </param>
    /// <param name="isLastCall">
    /// True if the player would otherwise lose something. These notifications take priority over all others.
    /// </param>
    public void ScheduleLocalNotification(
        DateTime utcTime, string body, string title = "", string largeIcon = "", string statsId = "", string statsAdditional = "", string link = "", bool isUrgent = false, bool isLastCall = false)
    {
        if (utcTime < Now)
        {
            _log.Error($"Requested a local notification in the past {utcTime}");
            return;
        }

        ScheduleLocalNotificationSeconds((int)((isUrgent ? utcTime : FindDaytime(utcTime)) - Now).TotalSeconds, body, title, largeIcon, statsId, statsAdditional, link, isLastCall);
    }

    /// <summary>Schedules a notification, unless its delay is so short that the player may still be in the game.</summary>
    public void ScheduleLocalNotificationSeconds(
        int delay, string body, string title = "", string largeIcon = "", string statsId = "", string statsAdditional = "", string link = "", bool isLastCall = false)
    {
        if (delay < MinDelaySeconds)
        {
            _log.Warn($"Not scheduling local notif {body} - delay {delay} is less than min delay");
            return;
        }

        _pendingNotifications.Add(new PendingNotification(body, title, delay, largeIcon, statsId, statsAdditional, link, isLastCall));
    }

    public void ScheduleLocalNotificationHours(int hours, string body) => ScheduleLocalNotification(Now.AddHours(hours), body);

    public void ScheduleRetentionNotifications()
    {
        foreach (var (hours, key) in _retention)
        {
            ScheduleLocalNotificationHours(hours, Loc.alize(LocalizationSheet.Notifications, key));
        }
    }

    /// <summary>
    /// Finds the next time after <paramref name="minTime"/> at which the local clock shows this hour. Returns false if that is in the past, or not
    /// before <paramref name="maxTime"/>.
    /// </summary>
    public static bool TryGetDesiredNotifTime(int localHour, DateTime minTime, DateTime maxTime, out DateTime time)
    {
        var earliest = GameTime.ToLocal(minTime);
        var local = earliest.Date.AddHours(localHour);
        time = GameTime.ToUtc(local < earliest ? local.AddDays(1) : local);
        return time > Now && time < maxTime;
    }

    /// <summary>
    /// Returns the time itself if it is during the day. At night, returns the next morning, or the evening before with <paramref name="isBefore"/>.
    /// </summary>
    public static DateTime FindDaytime(DateTime time, bool isBefore = false)
    {
        var local = GameTime.ToLocal(time);
        return local.Hour is >= EarliestHour and <= LatestHour ? time
            : GameTime.ToUtc(isBefore
                ? local.Date.AddDays(local.Hour < EarliestHour ? -1 : 0).AddHours(LatestHour)
                : local.Date.AddDays(local.Hour > LatestHour ? 1 : 0).AddHours(EarliestHour));
    }

    /// <summary>Passes the scheduled notifications to the device.</summary>
    public void FlushPendingNotifications()
    {
        try
        {
            EndTurns();
            List<PendingNotification> calls = [.. ChooseCalls().OrderBy(call => call.TimeOffsetSeconds)];
            KeepPlan(calls);
            Device.Schedule([.. calls.Select(ForDevice)]);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            _log.Error($"Caught exception scheduling {e.Message}");
        }
    }

    /// <summary>
    /// Selects the notifications to show, so that players don't get too many. What the player would lose comes first and may take both places of a day.
    /// Otherwise one place is for a challenge, and one for the rest. Within each group, the kind that was shown least recently comes first, then the kind
    /// with the fewest possible dates. No kind is shown twice a day.
    /// </summary>
    private List<PendingNotification> ChooseCalls()
    {
        var today = GameTime.ToLocal(Now).Date;
        List<(PendingNotification Call, int Day)> chosen = [];
        var turns = _pendingNotifications.Select(call => call.Kind).Distinct().ToDictionary(kind => kind, kind => Turns.FindLast(TurnKey + kind));
        var chances = _pendingNotifications.CountBy(call => call.Kind).ToDictionary();
        int turn = turns.Values.DefaultIfEmpty().Max();
        var days = _pendingNotifications.GroupBy(call => (GameTime.ToLocal(Now.AddSeconds(call.TimeOffsetSeconds)).Date - today).Days).OrderBy(day => day.Key).ToList();
        Choose(MostPerDay, (call, _) => call.IsLastCall && !call.IsChallenge);
        Choose(1, (call, day) => call.IsChallenge && day < DaysWithDailyCalls);
        Choose(MostPerDay, (call, _) => !call.IsChallenge);
        Choose(MostPerDay, (_, _) => true);
        return [.. chosen.Select(one => one.Call)];

        void Choose(int most, Func<PendingNotification, int, bool> isMeant)
        {
            foreach (var day in days)
            {
                foreach (var call in day.Where(call => isMeant(call, day.Key)).OrderBy(call => turns[call.Kind]).ThenBy(call => chances[call.Kind]).ToList())
                {
                    var sameDay = chosen.FindAll(other => other.Day == day.Key);
                    if (day.Key < DaysWithDailyCalls
                        ? sameDay.Count < most && !sameDay.Exists(other => other.Call.Kind == call.Kind)
                        : !chosen.Exists(other => other.Day >= DaysWithDailyCalls && Math.Abs(other.Day - day.Key) < DaysBetween))
                    {
                        chosen.Add((call, day.Key));
                        turns[call.Kind] = ++turn;
                    }
                }
            }
        }
    }

    /// <summary>Marks the notifications that the device has shown since the last schedule as having had their turn.</summary>
    private static void EndTurns()
    {
        var memory = GameApp.Current.Preferences;
        foreach (var call in (Json.Read(memory.GetString(PlanKey, "[]")) as List<object?> ?? []).OfType<Dictionary<string, object?>>().Where(call => call.SafeGetDateTime("time") <= Now))
        {
            Turns.End(TurnKey + call.SafeGetString("kind"));
        }
    }

    private static void KeepPlan(List<PendingNotification> calls) => GameApp.Current.Preferences.SetString(PlanKey, Json.Write(
        calls.Select(call => new Dictionary<string, object?> { ["time"] = Now.AddSeconds(call.TimeOffsetSeconds).ToString("O", CultureInfo.InvariantCulture), ["kind"] = call.Kind })));

    private static DeviceNotification ForDevice(PendingNotification notification) => new(
        GameApp.Current.Clock.UtcNow.AddSeconds(notification.TimeOffsetSeconds),
        notification.Title.Length > 0 ? notification.Title : GameConstants.AppDisplayName,
        notification.Body,
        notification.LargeIcon,
        Json.Write(new Dictionary<string, object?>
        {
            ["statsId"] = notification.StatsId,
            ["statsAdditional"] = notification.StatsAdditional,
            ["link"] = notification.Link,
        }));

    private void NotificationClicked(string data)
    {
        if (Json.ReadObject(data) is not { } values)
        {
            _log.Error("Exception when parsing local notificaion data");
            return;
        }

        string id = values.SafeGetString("statsId");
        string additional = values.SafeGetString("statsAdditional");
        _log.Info($"Local Notification Opened | statsId:{id}, statsAdditional:{additional}");
        var properties = new Dictionary<StatsProp, object?> { [StatsProp.type] = "local", [StatsProp.opened] = true };
        if (id.Length > 0)
        {
            properties[StatsProp.id] = id;
        }

        if (additional.Length > 0)
        {
            properties[StatsProp.additional_source] = additional;
        }

        Stats.Count(StatsAction.notification, properties);
        Link = values.SafeGetString("link");
    }
}
