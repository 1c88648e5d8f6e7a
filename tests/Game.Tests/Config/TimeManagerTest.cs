/*
 * Checks how TimeManager derives the game time from the server time and the time elapsed since,
 * and the weekday arithmetic of TimeUtils. The constructor sets the fake clock before it creates
 * the manager, and registers the manager in ServiceLocator for the code that reads GameTime.Now.
 * The tests pass the server time to Synchronize as text, in nanoseconds since the Unix epoch, then
 * advance the clock and call Update before they read the time.
 */
namespace Studio.Game.Tests;

public sealed class TimeManagerTest : IDisposable
{
    private static readonly DateTime _deviceTime = new(2026, 5, 4, 12, 0, 0, DateTimeKind.Utc);
    private readonly GameApp _app = new();
    private readonly TimeManager _time;

    public TimeManagerTest()
    {
        _app.Clock.SetUtcNow(_deviceTime);
        ServiceLocator.Time = _time = new TimeManager();
    }

    public void Dispose() => _app.Dispose();

    [Fact]
    public void Game_time_follows_the_device_clock_until_the_server_time_is_known()
    {
        _app.Advance(5);
        _time.Update();

        Assert.False(_time.HasBeenSynchronized);
        Assert.Equal(_deviceTime.AddSeconds(5), GameTime.Now, TimeSpan.FromMilliseconds(1));
    }

    [Fact]
    public void Game_time_ignores_device_clock_changes_after_synchronization()
    {
        _time.Synchronize("1000000000");
        // The jump by a year must not count: 1 second from the server and 1.5 elapsed seconds make
        // 2.5.
        _app.Clock.SetUtcNow(_deviceTime.AddYears(1));
        _app.Advance(1.5);
        _time.Update();

        Assert.Equal(DateTime.UnixEpoch.AddSeconds(2.5), GameTime.Now);
        Assert.Equal(DateTimeKind.Utc, GameTime.Now.Kind);
    }

    [Fact]
    public void A_command_runs_with_the_time_at_which_it_was_issued()
    {
        _time.Synchronize("0");
        var given = GameTime.Now;
        _app.Advance(5);
        _time.Update();

        // The calls are nested to show that the inner time applies within a command that already
        // has a time of its own.
        var (outer, inner) = _time.At(given.AddSeconds(1), () => (GameTime.Now, _time.At(given, () => GameTime.Now)));
        Assert.Equal((given.AddSeconds(1), given), (outer, inner));
        Assert.Throws<InvalidOperationException>(() => _time.At<int>(given, () => throw new InvalidOperationException()));
        // The given time no longer applies, although the last command threw: the 5 seconds that
        // were advanced are back.
        Assert.Equal(given.AddSeconds(5), GameTime.Now);
    }

    /// <summary>
    /// A tick is 100 nanoseconds, so 250 are 2.5 ticks. The fraction is cut toward zero: rounding
    /// down would turn -250 into -3 ticks.
    /// </summary>
    [Theory]
    [InlineData("250", 2)]
    [InlineData("-250", -2)]
    public void Fractions_of_a_tick_are_dropped_from_the_server_time(string nanoseconds, long ticks)
    {
        _time.Synchronize(nanoseconds);
        Assert.Equal(DateTime.UnixEpoch.AddTicks(ticks), _time.GameTime);
    }

    [Fact]
    public void The_developer_time_offset_changes_the_game_time_but_not_the_server_time()
    {
        int heard = 0;
        ServiceLocator.ViewEvents.Subscribe(ViewEvent.ViewEventTypeOneofCase.TimeOffset, _ => heard++);

        _time.SetTimeOffset(TimeSpan.FromSeconds(-1.5));
        Assert.Equal(-1, _time.PlayerPrefsTimeOffsetSeconds);
        _time.SetTimeOffset(TimeSpan.FromDays(1));
        // The new manager takes over the offset of one day without being told, so the offset
        // outlives its manager. GameTime includes it, GetGameTime() doesn't.
        var next = new TimeManager();
        next.Synchronize("0");

        Assert.Equal((DateTime.UnixEpoch.AddDays(1), DateTime.UnixEpoch), (next.GameTime, next.GetGameTime()));
        Assert.Equal(2, heard);
    }

    /// <summary>The game is started on these other days, and runs long enough each time to trust the clock.</summary>
    [Theory]
    [InlineData(7, -365)]
    [InlineData(7, -9000)]
    [InlineData(10, 3)]
    [InlineData(7, 300, 301, 0)]
    [InlineData(7, 9000, -365)]
    [InlineData(337, 300, 315, 330, 0)]
    public void Purchased_ad_free_time_is_not_shortened_or_extended_by_a_temporarily_wrong_clock(int daysKept, params int[] visits)
    {
        Start(_deviceTime);
        visits.ToList().ForEach(day => Start(_deviceTime.AddDays(day)));
        var player = new Player();
        // 7 * 24 * 60 minutes are 7 days, counted from the day that is believed to be true. A
        // single visit 300 days ahead that is later taken back leaves 7, but visits on days 300,
        // 315 and 330 are believed, so the result is 330 + 7 = 337 even after a return to day 0.
        player.ExtendAdFreeTime(7 * 24 * 60, GameTime.Now);
        Assert.Equal(_deviceTime.AddDays(daysKept), player.AdFreeDate.ToDateTime(), TimeSpan.FromDays(1));

        void Start(DateTime time)
        {
            _app.HasOwnServices = true;
            ServiceLocator.Time = new TimeManager();
            // A tick is 100 nanoseconds, hence the factor.
            ServiceLocator.Time.Synchronize($"{(time - DateTime.UnixEpoch).Ticks * 100}");
            // With at most five starts this adds up to 1000 seconds, well within the tolerance of
            // one day above.
            _app.Advance(200);
            ServiceLocator.Time.Update();
        }
    }

    [Fact]
    public void Today_is_based_on_the_time_zone_of_the_player()
    {
        _app.Clock.Zone = TimeZoneInfo.CreateCustomTimeZone("East", TimeSpan.FromHours(3), "East", "East");
        _time.Synchronize("79200000000000"); // 22:00 UTC

        // 22:00 UTC is 01:00 on the following day in a zone three hours ahead.
        Assert.Equal(DateTime.UnixEpoch.AddDays(1), GameTime.NowToday);
    }

    [Fact]
    public void The_next_occurrence_of_a_weekday_is_never_today_but_the_previous_one_can_be()
    {
        var wednesday = new DateTime(2026, 5, 6, 15, 0, 0);
        Assert.Equal(new DateTime(2026, 5, 13), TimeUtils.GetNextInstanceOfDayOfWeek(wednesday, DayOfWeek.Wednesday));
        Assert.Equal(new DateTime(2026, 5, 6), TimeUtils.GetPreviousInstanceOfDayOfWeek(wednesday, DayOfWeek.Wednesday));
        Assert.Equal(new DateTime(2026, 5, 1), TimeUtils.GetPreviousInstanceOfDayOfWeek(wednesday, DayOfWeek.Friday));
        Assert.Throws<ArgumentException>(() => TimeUtils.GetInstanceOfDayOfWeek(wednesday, DayOfWeek.Friday, 0));
        Assert.Equal(-1, TimeUtils.GetDaysSince(wednesday, wednesday.AddHours(-25)));
    }
}
