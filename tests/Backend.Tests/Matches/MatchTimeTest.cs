/*
 * These tests check what happens to matches as time passes: reminders, expiry, downtime, sleep of
 * the machine, bot turns and the deletion of old files. They move a test clock ahead instead of
 * waiting, and then wait for the notification, socket message or match state that the backend
 * produces in the background. Notifications are read by their running number, so a test must
 * account for each earlier one, including those it doesn't check. A notification that is due
 * should be awaited before the clock is moved again, or its number may change.
 */
using Microsoft.Data.Sqlite;
using Studio.Game;

namespace Studio.Backend.Tests;

/// <summary>
/// Unlike a class fixture, the backend belongs to the instance, and xUnit creates one instance per
/// test case. Each case therefore starts with an unshifted clock and with notification number 1.
/// </summary>
public sealed class MatchTimeTest : IAsyncLifetime
{
    private readonly TestBackend _backend = new();

    public Task InitializeAsync() => _backend.InitializeAsync();

    public Task DisposeAsync() => _backend.DisposeAsync();

    [Fact]
    public async Task An_inactive_player_is_reminded_and_finally_loses_the_match()
    {
        using var ana = await TestPlayer.Enter(_backend.Address, "Ana");
        using var ben = await TestPlayer.Enter(_backend.Address, "Ben");
        // Ben's notifications are expected in German from here on, while Ana keeps the default and
        // gets English ones. This shows that the receiver's language is used and not the sender's.
        await ben.Ask("Init", ("Language", "de-DE"));
        foreach (var player in new[] { ana, ben })
        {
            Assert.True((await player.Ask("Notifications", ("Register", new Dictionary<string, object?> { ["Token"] = "token" + player.Id }))).Successful);
        }

        using var line = await TestSocket.Open(ana);
        // The delays are in seconds: 172800 is two days and 604800 is a week, the final one.
        object[] reminders =
        [
            new Dictionary<string, object?> { ["Delay"] = 172800, ["Title"] = "Come back", ["Copy"] = "In English" },
            new Dictionary<string, object?> { ["Delay"] = 604800, ["Title"] = "Over", ["Copy"] = "In English", ["Final"] = true },
        ];

        // A challenge causes only one notification, when there is a turn to answer.
        var match = await ana.Challenge(ben.Id);

        // A game can't turn off the opponent's reminders.
        await ana.Play(match, 100, arguments: ("ExpiryMessages", new[] { new Dictionary<string, object?> { ["Delay"] = int.MaxValue, ["Final"] = true } }));
        Assert.Equal(("Ana fordert dich heraus", ben.Id), await NextNotification(1));
        // One second more than a day, so that the daily reminder is due. It is the usual text,
        // which shows that Ana's ExpiryMessages had no effect on Ben.
        _backend.Time.Ahead += TimeSpan.FromSeconds(86401);
        Assert.Equal(("Du bist dran!", ben.Id), await NextNotification(2));

        await ben.Play(Assert.Single(await ben.Refresh()).Value, 0);
        Assert.Equal(("Your turn!", ana.Id), await NextNotification(3));
        // Ana's own messages go with her turn and apply to her next wait, not to Ben's.
        await ana.Play(Assert.Single(await ana.Refresh()).Value, 0, arguments: ("ExpiryMessages", reminders));
        await ben.Play(Assert.Single(await ben.Refresh()).Value, 0);
        // Number 4 told Ben about Ana's turn and number 5 tells Ana about Ben's. Waiting for it
        // here makes sure that the reminder after the time jump is number 6.
        await NextNotification(5);
        _backend.Time.Ahead += TimeSpan.FromSeconds(172801);
        Assert.Equal(("Come back", ana.Id), await NextNotification(6));
        match = Assert.Single(await ana.Refresh()).Value;
        Assert.Equal(7L * 86_400, match.SafeGetDict("FormatRules")!["ExpirySeconds"]);
        await ana.Play(match, 0);
        await NextNotification(7);

        // Players who have challenged each other have a week, once both have played.
        _backend.Time.Ahead += TimeSpan.FromDays(6.1);
        Assert.Equal(("Die Zeit läuft ab", ben.Id), await NextNotification(8));
        // Together with the 6.1 days before, this makes 7.1 days since Ana's turn, just over the
        // week that Ben has.
        _backend.Time.Ahead += TimeSpan.FromDays(1);
        await line.HearOfMatch(match.SafeGetString("UniqueId"));
        // Both players are notified at the same time and in no fixed order, so the pairs are
        // sorted by title before they are compared.
        Assert.Equal([("Partie vorbei", ben.Id), ("You win!", ana.Id)], new[] { await NextNotification(9), await NextNotification(10) }.Order());
        match = Assert.Single(await ana.Refresh()).Value;
        Assert.Equal((true, true, ben.Id, ana.Id), (match["TimedOut"], match["Conceded"], match["ConcededBy"], match["ActivePlayer"]));
        Assert.Equal([ana.Id], match.SafeGetPidList("WinningPlayers")!);

        // A turn that arrives after the end isn't an error for the game. It gets the completed
        // match back and can show the result.
        var late = await ben.Play(match, 5000);
        Assert.True(late.Successful);
        Assert.Equal("Complete", late.RawResponse.SafeGetDict("NewMatch")!["Status"]);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task The_challenger_is_notified_when_a_challenge_is_declined_or_expires(bool isDeclined)
    {
        using var ana = await TestPlayer.Enter(_backend.Address);
        using var ben = await TestPlayer.Enter(_backend.Address, "Ben");
        foreach (var player in new[] { ana, ben })
        {
            await player.Ask("Notifications", ("Register", new Dictionary<string, object?> { ["Token"] = "token" + player.Id }));
        }

        var match = await ana.Challenge(ben.Id);
        await ana.Play(match, 100);
        // Ben's notification about the challenge must be out first, so that the next number
        // belongs to Ana.
        await NextNotification(1);
        if (isDeclined)
        {
            await ben.Ask("Match/ConcedeMatch", ("MatchId", match["UniqueId"]));
        }
        else
        {
            // Four days are longer than an unanswered challenge lasts, so it expires without any
            // request from Ben.
            _backend.Time.Ahead += TimeSpan.FromDays(4);
        }

        Assert.Equal(("No match this time", ana.Id), await NextNotification(2));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task A_player_is_notified_when_an_opponent_is_found_and_before_time_runs_out(bool isGameOpen)
    {
        using var ana = await TestPlayer.Enter(_backend.Address);
        using var ben = await TestPlayer.Enter(_backend.Address, "Ben");
        await ana.Ask("Notifications", ("Register", new Dictionary<string, object?> { ["Token"] = "ana" }));
        await ana.Start(await ana.AskForMatch("Match/FindMatch"));
        _backend.Time.Ahead += TimeSpan.FromMinutes(1);
        // An opponent found while Ana waits gives her 600 seconds for her turn, much less than in
        // a challenge.
        Assert.Equal(600L, (await ben.AskForMatch("Match/FindMatch")).SafeGetDict("FormatRules")!["ExpirySeconds"]);

        // The home screen shows the remaining time.
        await ana.Game.EnterSocial();
        Assert.InRange(ana.Game.App.Do(() => ana.Game.Social.Matches.AllMatches.Values.Single().SecondsToMove), 1, 1000);
        using var line = isGameOpen ? await TestSocket.Open(ana) : null;
        _backend.Time.Ahead += TimeSpan.FromSeconds(30);
        if (line is not null)
        {
            // Players who are online are notified in the game, and not on their device.
            Assert.Equal("Your turn!", (await line.Hear("Notification")).SafeGetString("Title"));
        }
        else
        {
            Assert.Equal(("Your turn!", ana.Id), await NextNotification(1));
        }

        // Five and a half of the ten minutes are over now. This warning goes to the device even if
        // the game is open, and it is number 1 then, because the first message went through the
        // socket.
        _backend.Time.Ahead += TimeSpan.FromMinutes(5);
        Assert.Equal(("Time is running out", ana.Id), await NextNotification(isGameOpen ? 1 : 2));
        var match = (await ana.Play(Assert.Single(await ana.Refresh()).Value, 100)).RawResponse.SafeGetDict("NewMatch")!;
        // After Ana's turn the short limit no longer applies to the match, so no rules are sent
        // with it.
        Assert.Equal(("InProgress", false), (match["Status"], match.ContainsKey("FormatRules")));
    }

    [Fact]
    public async Task Updating_the_match_state_does_not_extend_the_turn_deadline()
    {
        using var ana = await TestPlayer.Enter(_backend.Address);
        using var ben = await TestPlayer.Enter(_backend.Address);
        var match = (await ana.Play(await ana.Challenge(ben.Id), 100)).RawResponse.SafeGetDict("NewMatch")!;
        _backend.Time.Ahead += TimeSpan.FromDays(2);
        // Ben stores the record without a new turn. That moves LastMoveOn, so a deadline
        // calculated from that value would start again.
        var stored = await ben.Send(match, TestPlayer.ReadRecord(match), "Match/UpdateMatchState");
        Assert.True(stored.Successful);
        Assert.True(stored.RawResponse.SafeGetDict("NewMatch")!.SafeGetLong("LastMoveOn") > match.SafeGetLong("LastMoveOn"));
        // It is now three days and a minute since Ana's turn, but only a day and a minute since
        // Ben's update. The match is lost, so the deadline counts from the turn, and Ben's late
        // turn isn't stored.
        _backend.Time.Ahead += TimeSpan.FromDays(1) + TimeSpan.FromMinutes(1);
        match = (await ben.Play(match, 100)).RawResponse.SafeGetDict("NewMatch")!;
        Assert.Equal((true, ben.Id, 1L), (match["TimedOut"], match["ConcededBy"], match["TurnCount"]));
    }

    [Fact]
    public async Task Deadlines_are_extended_by_backend_downtime_and_files_of_old_matches_are_deleted()
    {
        // The folder outlives the first backend, so the second one finds its data there. The test
        // starts both itself, because the shared field can't be restarted in this way.
        string folder = Directory.CreateTempSubdirectory("away-").FullName;
        var time = new TestTime();
        var services = await BackendApp.Start(folder, settings: [TestBackend.LastingAddress], time: time);
        string address = services.Address;
        using var ana = await TestPlayer.Enter(address);
        using var ben = await TestPlayer.Enter(address);
        var match = await ana.Challenge(ben.Id);
        await ana.Play(match, 100);
        // A single byte is uploaded as the file of this match, so that its deletion can be
        // observed later.
        Assert.True((await ana.Game.Do(() => ServiceLocator.Requests.Execute(StorageUrl.Parse(match.SafeGetDict("WriteStorageURL"), requireRequestId: false)!, [1]))).Success);
        Assert.Equal(1, CountFiles());

        await services.DisposeAsync();
        time.Ahead += TimeSpan.FromDays(4);
        // The address must be the same as before, because the players who entered earlier keep
        // using it.
        services = await BackendApp.Start(folder, settings: ["--urls=" + address], time: time);
        await using (services)
        {
            match = Assert.Single(await ben.Refresh()).Value;
            Assert.Equal("InProgress", match["Status"]);
            // A challenge lasts three days and the backend was down for four, so seven days are
            // expected. The extra minute allows for the time the restart takes.
            Assert.InRange(match.SafeGetDict("FormatRules")!.SafeGetLong("ExpirySeconds"), 7 * 86_400, 7 * 86_400 + 60);
            match = (await ben.Ask("Match/ConcedeMatch", ("MatchId", match["UniqueId"]))).RawResponse.SafeGetDict("NewMatch")!;
            // Only Ben confirms that he has seen the end. Ana hasn't, so the match and its file
            // must survive the next 31 days.
            await ben.Ask("Match/NoteEnds", ("MatchIds", new[] { match["UniqueId"] }));
            Assert.Equal("Complete", match["Status"]);
            time.Ahead += TimeSpan.FromDays(31);

            // Ana comes back now, and still finds the match that she has won.
            using var back = await TestPlayer.Enter(address, dataFolder: ana.Game.DataFolder);
            Assert.Equal((ana.Id, match["UniqueId"]), (back.Id, Assert.Single(await back.Refresh()).Key));
            Assert.Equal(1, CountFiles());
            // Now both players have seen the end, and the file may go. Deletion happens in the
            // background, so the count is polled for about ten seconds at most.
            await back.Ask("Match/NoteEnds", ("MatchIds", new[] { match["UniqueId"] }));
            time.Ahead += TimeSpan.FromDays(1);
            for (int i = 0; i < 100 && CountFiles() > 0; i++)
            {
                await Task.Delay(100);
            }

            Assert.Equal(0, CountFiles());
        }

        Directory.Delete(folder, recursive: true);

        // Reads the database directly, next to the running backend. Without pooling the connection
        // closes its file when it is disposed, so that the folder can be deleted at the end.
        int CountFiles()
        {
            using var connection = new SqliteConnection($"Data Source={Path.Combine(folder, "services.db")};Pooling=False");
            connection.Open();
            using var command = connection.CreateCommand();
            command.CommandText = "SELECT COUNT(*) FROM blobs WHERE name = 'Match'";
            return Convert.ToInt32(command.ExecuteScalar(), System.Globalization.CultureInfo.InvariantCulture);
        }
    }

    [Fact]
    public async Task Deadlines_are_extended_by_the_time_the_machine_was_asleep()
    {
        using var ana = await TestPlayer.Enter(_backend.Address);
        using var ben = await TestPlayer.Enter(_backend.Address);
        await ana.Play(await ana.Challenge(ben.Id), 100);
        // Only the time of the last look is moved back, so the backend sees a gap of four days in
        // which it didn't run, while the test clock stays where it is.
        _backend.Sleep.LookedOn -= TimeSpan.FromDays(4).TotalSeconds;
        long seconds = 0;
        for (int i = 0; i < 100 && seconds == 0; i++)
        {
            await Task.Delay(50);
            // The match has no rules until the deadline has been extended, so a missing value
            // counts as 0 and the loop goes on. Three days plus four days of sleep make the seven
            // expected below.
            seconds = Assert.Single(await ben.Refresh()).Value.SafeGetDict("FormatRules")?.SafeGetLong("ExpirySeconds") ?? 0;
        }

        Assert.InRange(seconds, 7 * 86_400, (7 * 86_400) + 60);
    }

    /// <summary>After sleep, a game may send a request before the services have noticed that the machine was asleep.</summary>
    [Fact]
    public async Task A_turn_sent_right_after_the_machine_wakes_up_does_not_lose_the_match()
    {
        using var ana = await TestPlayer.Enter(_backend.Address);
        using var ben = await TestPlayer.Enter(_backend.Address);
        await ana.Play(await ana.Challenge(ben.Id), 100);
        var match = Assert.Single(await ben.Refresh()).Value;
        // Here the clock jumps as well, so the turn is already overdue when it arrives. It is sent
        // at once, without waiting for the backend's own check.
        _backend.Time.Ahead += TimeSpan.FromDays(4);
        _backend.Sleep.LookedOn -= TimeSpan.FromDays(4).TotalSeconds;
        Assert.Equal("InProgress", (await ben.Play(match, 100)).RawResponse.SafeGetDict("NewMatch")!["Status"]);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task A_bot_turn_is_played_once_whether_the_game_or_the_backend_is_first(bool isGameFirst)
    {
        using var ana = await TestPlayer.Enter(_backend.Address);
        var match = await ana.Start(await ana.AskForMatch("Match/FindMatch", ("IsBotMatch", true)));
        // The bot is second in the list of players, after Ana.
        long bot = match.SafeGetPidList("Players")![1];
        var played = TestPlayer.AddTurn(TestPlayer.ReadRecord(match), 100, ana.Id);
        // AddTurn changes the record it is given, so the bot's answer is added to a copy.
        // Otherwise the record sent as Ana's turn would already contain it.
        var answered = TestPlayer.AddTurn(played.Clone(), 250, bot);
        // The game sends the bot's answer in advance, together with a delay of an hour. Until then
        // the match waits for the bot and keeps the answer in BotNextMoveRaw.
        match = (await ana.Send(match, played, arguments: [("BotTurnData", Google.Protobuf.JsonFormatter.Default.Format(answered)), ("BotTurnDelay", 3600)]))
            .RawResponse.SafeGetDict("NewMatch")!;
        Assert.Equal(bot, match["ActivePlayer"]);
        Assert.Equal(answered, Google.Protobuf.JsonParser.Default.Parse<MatchGameState>(match.SafeGetString("BotNextMoveRaw")));
        // In this case the backend plays the stored answer first, and the game sends the same turn
        // afterwards. In the other case the game sends it before the delay is over.
        if (!isGameFirst)
        {
            using var line = await TestSocket.Open(ana);
            _backend.Time.Ahead += TimeSpan.FromSeconds(3601);
            await line.HearOfMatch(match.SafeGetString("UniqueId"));
        }

        // The game's clock is an hour ahead.
        var reply = await ana.Send(match, answered, arguments: [("IsBotTurn", true)]);
        Assert.True(reply.Successful);
        match = reply.RawResponse.SafeGetDict("NewMatch")!;
        // The count is 2 in both cases. If the bot's turn had been stored twice, it would be 3.
        Assert.Equal((2L, ana.Id, ""), (match["TurnCount"], match["ActivePlayer"], match.SafeGetString("BotNextMoveRaw")));
        Assert.Equal(answered, TestPlayer.ReadRecord(match));

        // If there is no turn for the bot, the player continues. The player's last turn ends the match.
        match = (await ana.Play(match, 100)).RawResponse.SafeGetDict("NewMatch")!;
        Assert.Equal(ana.Id, match["ActivePlayer"]);
        played = TestPlayer.AddTurn(TestPlayer.ReadRecord(match), 100, ana.Id);
        answered = TestPlayer.AddTurn(played.Clone(), 9000, bot);
        await ana.Send(match, played, arguments: [("BotTurnData", Google.Protobuf.JsonFormatter.Default.Format(answered)), ("BotNextMoveCompleted", true)]);
        // The reply is used only to read the match, and the result of this turn isn't checked. The
        // bot has 250 + 9000 points, so it wins against Ana's few hundred.
        match = (await ana.Play(match, 5)).RawResponse.SafeGetDict("NewMatch")!;
        Assert.Equal(("Complete", ana.Id), (match["Status"], match["ActivePlayer"]));
        Assert.Equal([bot], match.SafeGetPidList("WinningPlayers")!);
    }

    /// <summary>Returns the title and the receiver of the notification with this number.</summary>
    private async Task<(string Title, long Player)> NextNotification(int number)
    {
        // Numbers start at 1 and the list at 0. The number covers all receivers, not just one
        // player.
        var notification = Json.ReadObject((await _backend.Notifications(number))[number - 1])!;
        return (notification.SafeGetString("Title"), notification.SafeGetLong("PlayerId"));
    }
}
