/*
 * Checks that a wrong or shifted machine clock doesn't end running matches or league seasons. Each
 * test lets players act through requests, changes the clock with Wrong or Ahead, and then reads
 * match states and league points back. The first test uses the services of _backend, while the
 * other two start services of their own in a subfolder of its data folder, because they stop them
 * and start them again on the same data and address.
 */
using Studio.Game;

namespace Studio.Backend.Tests;

public sealed class ClockTest : IAsyncLifetime
{
    private static readonly TimeSpan _week = TimeSpan.FromDays(7);
    private readonly TestBackend _backend = new();

    public Task InitializeAsync() => _backend.InitializeAsync();

    public Task DisposeAsync() => _backend.DisposeAsync();

    [Fact]
    public async Task A_temporarily_wrong_clock_does_not_end_matches_or_seasons()
    {
        using var ana = await TestPlayer.Enter(_backend.Address);
        using var ben = await TestPlayer.Enter(_backend.Address);
        await ana.Challenge(ben.Id);
        await ana.Ask("League/Register");
        await ana.Ask("League/IncrementScore", ("Amount", 45), ("AdToken", "one"));

        // Twenty days are longer than a season of seven days, so both the match and the 45 points
        // would be lost if this time were believed. Cleo enters and registers meanwhile, so that
        // new requests also arrive under the wrong time.
        _backend.Time.Wrong = TimeSpan.FromDays(20);
        using (var cleo = await TestPlayer.Enter(_backend.Address))
        {
            await cleo.Ask("League/Register");
            await Task.Delay(1500);
            await AssertPlays();
        }

        _backend.Time.Wrong = default;
        await AssertPlays();

        // The clock was changed permanently. This gives nobody more time for a turn.
        _backend.Time.Wrong = TimeSpan.FromDays(20);
        await ana.Refresh();
        // More than ten minutes pass while the clock stays wrong, and now the new time has to be
        // accepted. The loop polls for up to about ten seconds, because the season isn't
        // necessarily closed at the moment the clock moves.
        _backend.Time.Ahead += TimeSpan.FromMinutes(11);
        for (int i = 0; i < 100 && await FindPoints(ana) > 0; i++)
        {
            await Task.Delay(100);
        }

        Assert.Equal(0, await FindPoints(ana));
        Assert.Equal("InProgress", Assert.Single(await ana.Refresh()).Value["Status"]);

        async Task AssertPlays()
        {
            Assert.Equal("InProgress", Assert.Single(await ana.Refresh()).Value["Status"]);
            Assert.Equal(45, await FindPoints(ana));
        }
    }

    /// <summary>The machine starts with a wrong clock, which is corrected a minute later.</summary>
    [Theory]
    [InlineData(2)]
    [InlineData(-6)]
    public async Task Starting_with_a_wrong_clock_does_not_end_the_league_season(int wrongDays)
    {
        string folder = Path.Combine(_backend.DataFolder, "another");
        var first = DateTimeOffset.FromUnixTimeSeconds(1_704_067_200);
        var time = new TestTime();
        // Places the start at a fixed point of a seven-day period counted from first, so that the
        // error crosses a boundary. If three days of the period have passed, 7 - 3 + 6 = 10 days
        // are added, which leads to day 6, and an error of +2 gives day 8. For -6 the start is day
        // 1, and the error leads back to day -5.
        time.Ahead = _week - TimeSpan.FromTicks((time.GetUtcNow() - first).Ticks % _week.Ticks) + TimeSpan.FromDays(wrongDays > 0 ? 6 : 1);
        var services = await BackendApp.Start(folder, settings: [TestBackend.LastingAddress], time: time);
        string address = services.Address;
        using var ana = await TestPlayer.Enter(address);
        await ana.Ask("League/Register");
        await ana.Ask("League/IncrementScore", ("Amount", 45), ("AdToken", "one"));
        // The services stop before the clock goes wrong, so only the second start sees the wrong
        // time.
        await services.DisposeAsync();

        time.Wrong = TimeSpan.FromDays(wrongDays);
        await using (await BackendApp.Start(folder, settings: ["--urls=" + address, "--InMemoryIfNeeded=false"], time: time))
        {
            Assert.Equal(45, await FindPoints(ana));
            time.Ahead += TimeSpan.FromMinutes(1);
            time.Wrong = default;
            Assert.Equal(45, await FindPoints(ana));
            time.Ahead += TimeSpan.FromMinutes(11);
            await Task.Delay(1500);
            Assert.Equal(45, await FindPoints(ana));
        }
    }

    /// <summary>
    /// A developer sets the clock to another day and back. Bots don't wait until that day, and the current matches aren't ended by it.
    /// </summary>
    [Fact]
    public async Task Matches_continue_after_the_clock_is_set_a_month_ahead_and_back()
    {
        string folder = Path.Combine(_backend.DataFolder, "another");
        var time = new TestTime();
        var month = TimeSpan.FromDays(28);
        var services = await BackendApp.Start(folder, settings: [TestBackend.LastingAddress], time: time);
        string address = services.Address;
        using var ana = await TestPlayer.Enter(address);
        using var ben = await TestPlayer.Enter(address);
        time.Ahead += month;
        var match = await ana.Start(await ana.AskForMatch("Match/FindMatch", ("IsBotMatch", true)));
        var played = TestPlayer.AddTurn(TestPlayer.ReadRecord(match), 100, ana.Id);
        // The bot's turn is added to a clone, because the record in played is sent as Ana's own
        // turn and must not contain the answer yet.
        string answered = Google.Protobuf.JsonFormatter.Default.Format(TestPlayer.AddTurn(played.Clone(), 250, match.SafeGetPidList("Players")![1]));
        await ana.Send(match, played, arguments: [("BotTurnData", answered), ("BotTurnDelay", 3600)]);
        await Task.Delay(1500);

        time.Ahead -= month;
        string id = match.SafeGetString("UniqueId");
        // The bot's answer was scheduled while the clock was a month ahead. If that moment were
        // kept, it would be 28 days away now, and this loop would give up after about ten seconds.
        for (int i = 0; i < 100 && !ana.Id.Equals((await ana.Refresh())[id]["ActivePlayer"]); i++)
        {
            await Task.Delay(100);
        }

        Assert.Equal(ana.Id, (await ana.Refresh())[id]["ActivePlayer"]);
        // This match begins after the clock was set back. It must survive a restart on data that
        // was also written during the later month.
        string later = (await ana.Challenge(ben.Id)).SafeGetString("UniqueId");
        await services.DisposeAsync();
        await using (await BackendApp.Start(folder, settings: ["--urls=" + address, "--InMemoryIfNeeded=false"], time: time))
        {
            Assert.Equal("InProgress", (await ana.Refresh())[later]["Status"]);
        }
    }

    private static async Task<int> FindPoints(TestPlayer player) => (await player.Ask("League/Refresh")).RawResponse.SafeGetDict("Player")!.SafeGetInt("LeaguePoints");
}
