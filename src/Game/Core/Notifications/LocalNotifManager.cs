using System.Globalization;

namespace Studio.Game;

/// <summary>
/// Plans the device's messages to a player who is away. Each time the player leaves, every feature is asked anew what it has to
/// tell.
/// </summary>
public sealed partial class LocalNotifManager(INotifications? device = null)
{
    public const int MinDelaySeconds = 10;

    /// <summary>The first hour of the day at which people are awake; <see cref="LatestHour"/> is the last one.</summary>
    private const int EarliestHour = 9;
    private const int LatestHour = 19;

    /// <summary>Nobody wants to hear more of a game that is closed.</summary>
    private const int MostPerDay = 2;

    /// <summary>Who hasn't come for so many days hears less often: one thing in <see cref="DaysBetween"/> days.</summary>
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

    /// <summary>The link of the message that the player opened last.</summary>
    public string Link { get; private set; } = "";

    /// <summary>What reminders are about is told in the game's time. The device, whose clock may be another, hears how long it has to wait.</summary>
    private static DateTime Now => GameTime.Now;

    public void Init() => GameApp.Current.UntilRestart(() => Device.Opened += NotificationClicked, () => Device.Opened -= NotificationClicked);

    /// <summary>Plans all messages anew. Without a player, or without texts to show, the old ones stay.</summary>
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

    /// <summary>The player goes on elsewhere, where other messages are planned: from here none comes any more.</summary>
    public void TakeBack()
    {
        _isOver = true;
        _pendingNotifications.Clear();
        FlushPendingNotifications();
    }

    /// <summary>Plans a message, unless its time is over. In the player's night it waits for the morning.</summary>
    /// <param name="isUrgent">It comes at its minute, whatever the hour: later it would be wrong, or the player is waiting for it.</param>
    /// <param name="isLastCall">The player would lose something: it comes before all that merely waits. What is urgent does, too.</param>
    public void ScheduleLocalNotification(
        DateTime utcTime, string body, string title = "", string largeIcon = "", string statsId = "", string statsAdditional = "", string link = "", bool isUrgent = false, bool isLastCall = false)
    {
        if (utcTime < Now)
        {
            _log.Error($"Requested a local notification in the past {utcTime}");
            return;
        }

        ScheduleLocalNotificationSeconds((int)((isUrgent ? utcTime : FindDaytime(utcTime)) - Now).TotalSeconds, body, title, largeIcon, statsId, statsAdditional, link, isUrgent || isLastCall);
    }

    /// <summary>Plans a message, unless the player would hardly be gone by then.</summary>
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

    /// <summary>The last whole hour of that number on the local day of the earliest time, or on the next; false when it is not in between.</summary>
    public static bool TryGetDesiredNotifTime(int localHour, DateTime minTime, DateTime maxTime, out DateTime time)
    {
        var earliest = GameTime.ToLocal(minTime);
        var local = earliest.Date.AddHours(localHour);
        time = GameTime.ToUtc(local < earliest ? local.AddDays(1) : local);
        return time > Now && time < maxTime;
    }

    /// <summary>That moment, or when it lies in the player's night, the morning after it or the evening before.</summary>
    public static DateTime FindDaytime(DateTime time, bool isBefore = false)
    {
        var local = GameTime.ToLocal(time);
        return local.Hour is >= EarliestHour and <= LatestHour ? time
            : GameTime.ToUtc(isBefore
                ? local.Date.AddDays(local.Hour < EarliestHour ? -1 : 0).AddHours(LatestHour)
                : local.Date.AddDays(local.Hour > LatestHour ? 1 : 0).AddHours(EarliestHour));
    }

    /// <summary>Gives the device what is planned.</summary>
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
    /// Leaves out what would be too much. What the player would lose comes first and can take both places of a day. Otherwise one place is for a challenger, the
    /// other for all that merely waits. Equals take turns, over all plans, and what has only this day comes before what could come on others. None says the same twice a day.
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

    /// <summary>What the device has told since the last plan has had its turn.</summary>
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
