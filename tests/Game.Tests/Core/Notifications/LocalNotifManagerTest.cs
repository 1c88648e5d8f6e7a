/*
 * Tests how LocalNotifManager chooses and times reminders, and how a device shows them. Scheduling
 * only adds to PendingNotifications, and FlushPendingNotifications then picks at most two a day
 * and hands them to the device. Device keeps that plan in memory for inspection, while
 * DesktopNotifications stores it and shows each entry when the game clock reaches it. Tests over
 * several days make a new manager each day, so the memory of earlier reminders has to outlive the
 * manager.
 */
namespace Studio.Game.Tests;

public sealed class LocalNotifManagerTest : IDisposable
{
    /// <summary>
    /// The game starts at 08:00 UTC, so noon of the same day is still ahead in the tests below.
    /// </summary>
    private readonly PlayerGame _game = new(new DateTime(2025, 5, 1, 8, 0, 0, DateTimeKind.Utc));
    private readonly List<DeviceNotification> _shown = [];

    public LocalNotifManagerTest()
    {
        ServiceLocator.LocalizationManager = new EditorLocalizationManager();
        ServiceLocator.LocalizationManager.Init();
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Scheduled_notifications_survive_a_restart_without_duplicates()
    {
        var manager = new LocalNotifManager(NewDevice());
        manager.DoFullSchedule();
        // A second full schedule has to replace the first one. Otherwise the reminder would be
        // shown twice.
        manager.DoFullSchedule();
        Pass(23);
        Assert.Empty(_shown);

        // Ends the first device as quitting the program would. If it were still updated, it would
        // show the reminder as well as its successor.
        UpdateManager.Instance.Deregister((DesktopNotifications)manager.Device);
        // Nothing is scheduled on this device, so whatever it shows was stored by the first one.
        NewDevice();
        // It is now 25 hours after the start. The reminder was not yet due after 23.
        Pass(2);
        Assert.Equal(("Zomper", "Your dice miss you! Ready for a quick roll?"), Assert.Single(_shown.Select(n => (n.Title, n.Text))));

        // Notifications that were due while the program wasn't running are dropped.
        _shown.Clear();
        _game.Log.Clear();
        // Without an update manager no device is updated, so the next five days pass as if the
        // program weren't running.
        GameApp.Current.Services.Set<UpdateManager>(null);
        Pass(24 * 5);
        NewDevice();
        Pass(24 * 3);
        Assert.Single(_shown);
    }

    [Fact]
    public void Opening_a_notification_reports_its_id_to_analytics_and_sets_its_link()
    {
        var device = new Device();
        var manager = new LocalNotifManager(device);
        // The tests that only schedule do without Init. This one also opens notifications.
        manager.Init();
        List<string> counted = [];
        // Each property prints as "[key, value]", which explains the brackets in the expected
        // text.
        ServiceLocator.Analytics.Counted += (action, props) => counted.Add($"{action} {string.Join(' ', props)}");
        // Nine seconds ahead is refused and so is a time in the past. The ten seconds below are
        // accepted, so just one notification is pending.
        manager.ScheduleLocalNotificationSeconds(9, "too soon");
        manager.ScheduleLocalNotification(GameApp.Current.Clock.UtcNow.AddSeconds(-1), "too late", "", "", "", "", "");
        manager.ScheduleLocalNotification(GameApp.Current.Clock.UtcNow.AddSeconds(10), "body", "title", "", "leagues", "ending", "shop");
        Assert.Equal("body", Assert.Single(manager.PendingNotifications).Body);

        device.Open("""{"statsId":"leagues","statsAdditional":"","link":"shop"}""");
        // Data that isn't JSON must neither be counted nor change the link set by the notification
        // before.
        device.Open("broken");
        Assert.Equal(["notification [type, local] [opened, True] [id, leagues]"], counted);
        Assert.Equal("shop", manager.Link);
    }

    [Theory]
    [InlineData(-3)]
    [InlineData(3)]
    public void Notification_delays_are_correct_on_a_device_with_a_wrong_clock(int wrongDays)
    {
        var now = GameApp.Current.Clock.UtcNow;
        // Takes nanoseconds since 1970 as text. A tick is 100 nanoseconds, hence the factor.
        ServiceLocator.Time.Synchronize($"{(now - DateTime.UnixEpoch).Ticks * TimeSpan.NanosecondsPerTick}");
        // Moved only after synchronizing, so that the device is now three days off from the
        // synchronized time. The delay must still be two hours, or 7200 seconds, and not two hours
        // plus or minus three days.
        GameApp.Current.Clock.SetUtcNow(now.AddDays(wrongDays));
        var manager = new LocalNotifManager(new Device());
        // Urgent, so that the rule for the night can't shift the time.
        manager.ScheduleLocalNotification(GameTime.Now.AddHours(2), "body", isUrgent: true);
        Assert.Equal(7200, Assert.Single(manager.PendingNotifications).TimeOffsetSeconds);
    }

    /// <summary>
    /// The window is given in hours from the start of 1 May. At 08:00 the hour 7 has passed, so it
    /// falls on the next day, 31 hours in: within a window that ends at 40, but outside of one that
    /// ends at 12. The time is set even when the result is false.
    /// </summary>
    [Theory]
    [InlineData(18, 8, 40, true, "2025-05-01 18:00")]
    [InlineData(7, 8, 40, true, "2025-05-02 07:00")]
    [InlineData(7, 8, 12, false, "2025-05-02 07:00")]
    public void A_notification_is_planned_for_the_next_occurrence_of_the_preferred_hour(int hour, int fromHour, int toHour, bool fits, string expected)
    {
        var day = new DateTime(2025, 5, 1, 0, 0, 0, DateTimeKind.Utc);
        Assert.Equal(fits, LocalNotifManager.TryGetDesiredNotifTime(hour, day.AddHours(fromHour), day.AddHours(toHour), out var time));
        // The preferred hour is meant in the player's time zone, but the method returns UTC.
        Assert.Equal(expected, TimeZoneInfo.ConvertTimeFromUtc(time, GameApp.Current.Clock.LocalTimeZone).ToString("yyyy-MM-dd HH:mm", System.Globalization.CultureInfo.InvariantCulture));
    }

    /// <summary>
    /// Hours count from local midnight. A reminder at 02:30 moves to 09:00 of the same day, and one
    /// at 21:00 moves to hour 33, which is 09:00 of the next day. Urgent ones keep their time.
    /// </summary>
    [Theory]
    [InlineData(2.5, false, 9)]
    [InlineData(2.5, true, 2.5)]
    [InlineData(15.5, false, 15.5)]
    [InlineData(21, false, 33)]
    public void Only_urgent_notifications_are_sent_at_night(double hour, bool isUrgent, double expected)
    {
        GameApp.Current.Clock.Zone = TimeZoneInfo.CreateCustomTimeZone("Home", TimeSpan.FromHours(8), "Home", "Home");
        // Midnight in a zone eight hours ahead of UTC. The game clock shows 08:00 UTC, so all the
        // tested times lie in the future.
        var midnight = new DateTime(2025, 5, 1, 16, 0, 0, DateTimeKind.Utc);
        var manager = new LocalNotifManager(NewDevice());

        manager.ScheduleLocalNotification(midnight.AddHours(hour), "body", isUrgent: isUrgent);

        // Pending notifications hold a delay and not a time, so it is added to the current time to
        // compare.
        Assert.Equal(midnight.AddHours(expected), GameApp.Current.Clock.UtcNow.AddSeconds(Assert.Single(manager.PendingNotifications).TimeOffsetSeconds));
    }

    /// <summary>Two reminders a day for a week, then one every three days. Last calls take precedence over other reminders.</summary>
    [Fact]
    public void Inactive_players_get_fewer_reminders_and_last_calls_take_priority()
    {
        var device = new Device();
        var manager = new LocalNotifManager(device);
        var noon = GameApp.Current.Clock.UtcNow.Date.AddHours(12);
        for (int day = 1; day <= 21; day++)
        {
            // Each day offers two ordinary reminders for the same time, and days 3 and 12 a third
            // one, so the last call has to displace something.
            manager.ScheduleLocalNotification(noon.AddDays(day), "a challenger");
            manager.ScheduleLocalNotification(noon.AddDays(day), "a gift");
            if (day is 3 or 12)
            {
                manager.ScheduleLocalNotification(noon.AddDays(day), "the temple closes", isLastCall: true);
            }
        }

        manager.FlushPendingNotifications();

        var told = device.Planned.ConvertAll(notification => ((int)(notification.FireTime - noon).TotalDays, notification.Text));
        // On day 3 the last call takes one of the two places, and the gift gives way.
        Assert.Equal(["a challenger", "the temple closes"], told.Where(call => call.Item1 == 3).Select(call => call.Text).Order());
        // Two a day up to day 6 and one on day 7. After that reminders are at least three days
        // apart. Day 12 is taken for its last call, which leaves 8 to 11 empty: 8 and 9 are too
        // close to 7, and 10 and 11 too close to 12.
        Assert.Equal([1, 1, 2, 2, 3, 3, 4, 4, 5, 5, 6, 6, 7, 12, 15, 18, 21], told.Select(call => call.Item1));
        Assert.Contains((12, "the temple closes"), told);
    }

    /// <summary>A match that is about to expire is announced every day. The other place still goes to all other reminders in turn, also urgent ones.</summary>
    [Fact]
    public void A_last_call_is_sent_every_day_while_the_other_reminders_take_turns()
    {
        string[] others = ["Only 2,000 points to go", "a gift"];
        List<string> heard = [];
        var noon = GameApp.Current.Clock.UtcNow.Date.AddHours(12);
        for (int day = 0; day < 6; day++)
        {
            var device = new Device();
            var manager = new LocalNotifManager(device);
            Array.ForEach(others, text => manager.ScheduleLocalNotification(noon, text, isUrgent: text != "a gift"));
            // Shares its statsId with the last call below. It counts as the same kind and must not
            // take the second place of the day.
            manager.ScheduleLocalNotification(noon, "Ana wants to play", statsId: LocalNotifManager.StatsBot, isUrgent: true);
            manager.ScheduleLocalNotification(noon, "Ben is waiting", statsId: LocalNotifManager.StatsBot, statsAdditional: LocalNotifManager.StatsEnding, isUrgent: true, isLastCall: true);
            manager.FlushPendingNotifications();
            Assert.Equal(2, device.Planned.Count);
            // One of the two places belongs to the last call each day. Single also fails if that
            // call is missing, because two others would then match.
            heard.Add(Assert.Single(device.Planned, call => call.Text != "Ben is waiting").Text);
            // A day has to pass before the next round, so that today's reminders count as sent
            // when the next manager chooses.
            _game.Wait(TimeSpan.FromDays(1));
            noon = noon.AddDays(1);
        }

        // Six days with one free place each make three turns for either text. That leaves none for
        // Ana, and being urgent gains the points nothing.
        Assert.Equal([3, 3], others.Select(text => heard.Count(other => other == text)));
    }

    /// <summary>A player who returns every day is reminded of a challenger each time, and also of something different each day.</summary>
    [Fact]
    public void Different_kinds_of_reminders_take_turns_over_several_days()
    {
        string[] kinds = ["gifts", "cards", "goals", "words", "temple", "chest"];
        List<string> heard = [];
        for (int day = 0; day < kinds.Length; day++)
        {
            var device = new Device();
            var manager = new LocalNotifManager(device);
            var noon = GameApp.Current.Clock.UtcNow.Date.AddHours(12);
            // Plans four days ahead, as a game would that doesn't know when the player returns.
            // Each round replaces the plan of the round before, so only its first day is ever
            // reached.
            for (int ahead = 0; ahead < 4; ahead++)
            {
                // The texts differ from day to day, but the statsId marks them all as one kind.
                // The other reminders have no statsId and are told apart by their text.
                manager.ScheduleLocalNotification(noon.AddDays(ahead), $"Ana {ahead} wants to play", statsId: LocalNotifManager.StatsBot);
                manager.ScheduleLocalNotification(noon.AddDays(ahead), $"Ben {ahead} wants to play", statsId: LocalNotifManager.StatsBot, isUrgent: true);
                Array.ForEach(kinds, kind => manager.ScheduleLocalNotification(noon.AddDays(ahead), kind));
            }

            manager.FlushPendingNotifications();
            var today = device.Planned.FindAll(call => call.FireTime.Date == noon.Date);
            Assert.Equal(2, today.Count);
            // Exactly one of today's two reminders may be about a challenger.
            heard.Add(Assert.Single(today, call => !call.Text.EndsWith("play", StringComparison.Ordinal)).Text);
            _game.Wait(TimeSpan.FromDays(1));
        }

        // Six days for six kinds: comparing the sorted lists shows that each was heard once and
        // none was repeated.
        Assert.Equal(kinds.Order(), heard.Order());
    }

    [Fact]
    public void A_reminder_possible_on_only_one_day_takes_priority_over_daily_ones()
    {
        var device = new Device();
        var manager = new LocalNotifManager(device);
        var noon = GameApp.Current.Clock.UtcNow.Date.AddHours(12);
        for (int day = 1; day <= 3; day++)
        {
            Array.ForEach(["gifts", "goals", "words", "temple", "cards"], kind => manager.ScheduleLocalNotification(noon.AddDays(day), kind));
            // The number makes the text new each day. It must not pass for a rare reminder because
            // of that.
            manager.ScheduleLocalNotification(noon.AddDays(day), $"{day} more points", isUrgent: true);
        }

        // Three days with two places each make six places for 19 candidates. This one comes last
        // and isn't urgent, so only the fact that it has no other day can win it a place.
        manager.ScheduleLocalNotification(noon.AddDays(3), "piggy bank");
        manager.FlushPendingNotifications();
        Assert.Contains(device.Planned, call => call.Text == "piggy bank");
    }

    /// <summary>
    /// Creating a device stands for a start of the program. What it shows goes to the list shared
    /// by all devices of the test.
    /// </summary>
    private DesktopNotifications NewDevice() => new()
    {
        ShowOutside = notification =>
        {
            _shown.Add(notification);
            return true;
        },
    };

    /// <summary>
    /// Advance takes seconds.
    /// </summary>
    private static void Pass(int hours) => GameApp.Current.Advance(hours * 3600.0);

    private sealed class Device : INotifications
    {
        public event Action<string>? Opened;

        public void Open(string data) => Opened?.Invoke(data);

        public List<DeviceNotification> Planned { get; private set; } = [];

        /// <summary>
        /// Replaces the earlier plan instead of adding to it, so Planned is the outcome of the
        /// latest flush alone.
        /// </summary>
        public void Schedule(IReadOnlyList<DeviceNotification> notifications) => Planned = [.. notifications];
    }
}
