/*
 * Checks the small calculations that the player record offers: flags, counters, timers, averages,
 * the daily puzzle date, cloning and advert statistics. Each test sets the raw fields of a fresh
 * player from PlayerGame and then compares what the methods derive from them. Time comes from the
 * game's test clock, so the expected dates are exact.
 */
namespace Studio.Game.Tests;

public sealed class PlayerTest : IDisposable
{
    private readonly PlayerGame _game = new();

    private Player Player => _game.Player;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_flag_that_was_never_set_differs_from_one_that_is_off()
    {
        // The defaults count only while the key is missing. A stored 0 overrides both.
        Assert.Equal((true, 7), (Player.CheckFlag("x", true, 0), Player.GetFlag("x", 7)));
        Player.Flags["x"] = 0;
        Assert.Equal((false, 0), (Player.CheckFlag("x", true, 0), Player.GetFlag("x", 7)));
        // The last argument is a limit that the flag must exceed: 2 > 1 is on, but 2 > 2 is off.
        Player.Flags["x"] = 2;
        Assert.Equal((true, false), (Player.CheckFlag("x", false, 1), Player.CheckFlag("x", false, 2)));
    }

    [Fact]
    public void Counters_start_at_zero()
    {
        Assert.Equal((5, 3), (Player.IncrementCounter("c", 5), Player.DecrementCounter("c", 2)));
        Assert.Equal((3, 0), (Player.GetCounterValue("c"), Player.GetCounterValue("other")));
    }

    [Fact]
    public void Timers_are_stored_in_Unix_seconds()
    {
        Assert.False(Player.TryGetTimerDateTime("t", out var time));
        // A missing timer counts as 0, so the time since it is the whole current Unix time.
        Assert.Equal((DateTime.MinValue, (long)PlayerGame.Start.ToUnixTime()), (time, Player.GetTimeSinceTimer("t")));

        Player.ClientTimers["t"] = (long)PlayerGame.Start.ToUnixTime() - 90;
        Assert.True(Player.TryGetTimerDateTime("t", out time));
        Assert.Equal((PlayerGame.Start.AddSeconds(-90), 90), (time, Player.GetTimeSinceTimer("t")));
    }

    [Theory]
    [InlineData(new int[0], 6)]
    [InlineData(new[] { 3, 4 }, 4)]
    [InlineData(new[] { 2, 3 }, 2)]
    public void The_average_of_daily_turns_rounds_halves_to_even(int[] days, int average)
    {
        // Today's 6 turns are the result only when no earlier day is recorded. Otherwise they are
        // left out: 3.5 becomes 4, and 2.5 becomes 2.
        Player.DailyTurnsCompleted = 6;
        Player.RecentDaysTurnsPlayed.Add(days);
        Assert.Equal(average, Player.GetAverageDailyTurns());
    }

    [Theory]
    [InlineData("2027-03-10T05:59:00Z", 7200, "2027-03-10T06:00:00Z")]
    [InlineData("2027-03-10T06:00:00Z", 7200, "2027-03-11T06:00:00Z")]
    [InlineData("2027-03-31T23:00:00Z", -36000, "2027-04-01T18:00:00Z")]
    public void The_daily_puzzle_changes_at_eight_in_the_local_time_of_the_player(string now, int offset, string next)
    {
        _game.App.Clock.SetUtcNow(DateTimeOffset.Parse(now));
        Player.UtcOffsetSeconds = offset;
        var expected = DateTimeOffset.Parse(next).UtcDateTime;
        Assert.Equal((expected, expected.AddDays(-1)), (Player.NextPuzzleDate, Player.CurrPuzzleDate));
        // NextLocalHour may return an hour that has just been reached or has passed, hence the
        // extra day.
        Assert.Equal(expected, Player.NextLocalHour(8).AddDays(Player.NextLocalHour(8) <= _game.App.Clock.UtcNow ? 1 : 0));
    }

    [Fact]
    public void A_cloned_player_has_no_listeners_or_content()
    {
        Player.Subscribe(ModelEvent.ModelEventTypeOneofCase.LevelUp, _ => Assert.Fail("A copy told its original's listener."));
        var copy = Player.Clone();
        Assert.Equal(Player, copy);
        Assert.Null(copy.EntityTemplateManager);
        // This would call the failing listener above if the copy had kept it.
        copy.RaiseEventsNow([new ModelEvent { LevelUp = new() }]);
    }

    [Fact]
    public void The_average_advert_price_uses_the_oldest_of_the_latest_samples()
    {
        ServiceLocator.RemoteConfiguration.OverrideValue("ad_cpm_samples", "3");
        foreach (float price in new[] { 1f, 2, 3, 4 })
        {
            Player.RecordAdRevenue("itt", price, _game.Now, isHighCPM: price > 3);
        }

        Player.RecordAdRevenue("banner", 9, _game.Now, isHighCPM: true);

        // Only 2, 3 and 4 are kept. The count takes samples from the oldest on: two give 2.5, 0
        // still uses one, and 50 uses all three.
        Assert.Equal((2.5f, 2, 3), (Player.GetAverageCPM("itt", 2), Player.GetAverageCPM("itt", 0), Player.GetAverageCPM("itt", 50)));
        Assert.Equal(["banner", "itt", "itt_default", "itt_high"], Player.AdRevenueRecords.Keys.Order(StringComparer.Ordinal));
    }

    [Fact]
    public void The_interstitial_quality_score_starts_at_100_and_stays_in_range()
    {
        Player.LogIttFeedback(true);
        Assert.Equal(100, Player.IttQualityScore);
        for (int i = 0; i < 51; i++)
        {
            Player.LogIttFeedback(false);
        }

        Assert.Equal(0, Player.IttQualityScore);
    }
}
