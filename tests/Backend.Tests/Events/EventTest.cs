/*
 * Tests the timed events: their calendar, points, leaderboards, prizes, and how long they stay
 * listed. Most tests enter a player, use GoTo to pick an event from the catalog and move the clock
 * into it, register for it, report points with Earn and read the leaderboards with Table. The
 * backend and its clock are shared by all tests of the class, so time is moved by adding to Ahead,
 * and Dispose sets it back. A player must be registered for an event before reporting points, and
 * for high scores Play has to report the day's total first.
 */
using Microsoft.Data.Sqlite;
using Studio.Game;

namespace Studio.Backend.Tests;

public sealed class EventTest(TestBackend backend) : IClassFixture<TestBackend>, IDisposable
{
    /// <summary>
    /// The error code for requests that break a rule, such as an unknown event, a missing
    /// registration or an amount of zero.
    /// </summary>
    private const int Refused = 1002;
    /// <summary>
    /// The error code for points that are valid as such, but more than the player can have earned
    /// by now.
    /// </summary>
    private const int TooFast = 1006;
    /// <summary>
    /// The highest result that a single match can have. A report of 31,000 points is counted as
    /// 25,000.
    /// </summary>
    private const int Most = 25_000;
    private const string Journey = "duel_journey";

    /// <summary>Events of the same kind take turns.</summary>
    private static readonly EventType[][] _kinds =
    [
        [EventType.TeamEventTotal, EventType.TeamEventBest], [EventType.HighScore, EventType.TotalScore],
        [EventType.DailyTotalScore], [EventType.DailyHighScore], [EventType.DailyWins], [EventType.RankingChallengeDaily], [EventType.RankingChallengeWeekly],
    ];

    /// <summary>
    /// The test framework calls this after each test. Without it, the next test would start weeks
    /// or months ahead, since the backend stays the same.
    /// </summary>
    public void Dispose() => backend.Time.Ahead = default;

    [Fact]
    public async Task There_is_always_a_current_and_an_upcoming_event_of_each_kind()
    {
        using var ana = await TestPlayer.Enter(backend.Address);
        await ana.Game.MakePlayer();
        var seen = new HashSet<long>();
        for (int day = 0; day < 28; day++)
        {
            // The time is taken before the request and then frozen for the game, so that the game
            // sorts the events into running, upcoming and ended ones by nearly the same time as
            // the services.
            var now = backend.Time.GetUtcNow().UtcDateTime;
            var answer = await ana.Game.EnterSocial();
            ana.Game.App.Do(() =>
            {
                int told = GetCatalog(answer).Count(timed => timed.SafeGetString("TemplateName") != Journey);
                var events = new EventManager(ana.Game.Social);
                events.Init(answer, new Clock(now));
                var running = events.CurrentActiveEvents.ToList();
                var coming = events.UpcomingEvents.ToList();

                // The past days of a ranking challenge are still listed, because they count for the week.
                int days = events.EndedEvents.Count(timed => timed.Configuration.Scope.Type == EventType.RankingChallengeDaily);
                // The sum shows that the game can place each listed event, and that no other kind
                // of event is sent after its end. Journeys are left out of the count, because they
                // are listed long after they end.
                Assert.Equal(told, running.Count + coming.Count + days);
                Assert.InRange(days, 0, 6);
                var forTeams = running.Single(timed => timed.Configuration.Scope.IsTeamEvent);
                Assert.Equal(12, forTeams.Configuration.Rewards.GetRewardForPosition(0)!.Rewards.Single().GrantAmount);
                seen.Add(forTeams.UniqueId);
                foreach (EventType[] kind in _kinds)
                {
                    var current = running.Single(timed => kind.Contains(timed.Configuration.Scope.Type));
                    // Takes the first upcoming event of the kind, so this also relies on the order
                    // of the list. The next line then rules out gaps and overlaps.
                    var next = coming.First(timed => kind.Contains(timed.Configuration.Scope.Type));
                    Assert.Equal(current.EndsOn, next.StartsOn);
                    // Kinds with two types must alternate, so the next event has the other type.
                    // Kinds with one type repeat it.
                    Assert.Equal(kind.Length == 1, current.Configuration.Scope.Type == next.Configuration.Scope.Type);
                }
            });
            backend.Time.Ahead += TimeSpan.FromDays(1);
        }

        // Week-long events give four different IDs in 28 days if the first day opens an event, and
        // five if the count begins in the middle of one. This also shows that each event gets a
        // new ID.
        Assert.InRange(seen.Count, 4, 5);
    }

    /// <summary>The services don't store who takes part in a journey, but players can still get its prize weeks later.</summary>
    [Fact]
    public async Task Journey_events_stay_listed_for_thirty_days_after_they_end()
    {
        // This player never registers for a journey, and still gets all of them listed.
        using var ana = await TestPlayer.Enter(backend.Address);
        long now = backend.Time.GetUtcNow().ToUnixTimeSeconds();
        var journeys = GetCatalog(await ana.Game.EnterSocial()).Where(timed => timed.SafeGetString("TemplateName") == Journey).ToList();
        Assert.InRange(journeys.Count(timed => timed.SafeGetLong("EndsOn") <= now), 4, 5);
        // The limits are 30 days back and 20 days ahead, in seconds. Older journeys would make the
        // list longer at each start of the game.
        Assert.All(journeys, timed => Assert.InRange(timed.SafeGetLong("EndsOn"), now - (30 * 86_400), now + (20 * 86_400)));

        // A game that has been open for six days must still know when the next event begins.
        Assert.Contains(journeys, timed => timed.SafeGetLong("StartsOn") > now + (7 * 86_400));
    }

    [Fact]
    public async Task Event_points_count_once_for_the_team_and_claiming_again_returns_the_same_prize()
    {
        using var ana = await TestPlayer.Enter(backend.Address);
        using var ben = await TestPlayer.Enter(backend.Address);
        var timed = GoTo("TeamEventTotal", await ana.Game.EnterSocial());
        long team = (await ana.Ask("Team/Create", ("TeamName", "Event owls"), ("Emblem", "owl"), ("JoinPolicy", 0))).RawResponse.SafeGetDict("NewTeam")!.SafeGetLong("TeamId");
        // Ana has a team but isn't registered for the event yet, so her points are refused.
        Assert.Equal(Refused, (await Earn(ana, timed, 4000, "early")).ErrorCode);
        foreach (var player in new[] { ana, ben })
        {
            var state = (await player.Ask("Event/EventRegister", ("EventId", timed.Id))).RawResponse.SafeGetDict("UpdatedState")!;
            Assert.Single(state.SafeGetList("ActiveEventState")!);
        }

        Assert.Equal(4000, (await Earn(ana, timed, 4000, "one")).RawResponse.SafeGetInt("Score"));
        Assert.Equal(9000, (await Earn(ana, timed, 5000, "two")).RawResponse.SafeGetInt("Score"));
        // The receipt "one" was already used, so the answer repeats the current 9000 points and
        // doesn't add 4000 again.
        Assert.Equal(9000, (await Earn(ana, timed, 4000, "one")).RawResponse.SafeGetInt("Score"));
        foreach (int amount in new[] { -5, 0 })
        {
            Assert.Equal(Refused, (await Earn(ana, timed, amount, "bad")).ErrorCode);
        }

        // Players without a team can't earn points. Players who change teams take all their points along.
        Assert.Equal(Refused, (await Earn(ben, timed, 3000, "alone")).ErrorCode);
        await ben.Ask("Team/Join", ("TeamId", team), ("Level", 1));
        await Earn(ben, timed, 3000, "together");
        Assert.Equal([(ana.Id, 9000), (ben.Id, 3000)], await Table(ana, timed, "UpdatedLeaderboard"));
        // The team has 9000 + 3000 points. After Ben has left and earned 500 more, it is back at
        // 9000 and his new team has 3000 + 500.
        Assert.Contains((team, 12_000), await Table(ana, timed, "UpdatedTeamLeaderboard"));
        await ben.Ask("Team/Leave");
        long other = (await ben.Ask("Team/Create", ("TeamName", "Event foxes"), ("Emblem", "fox"), ("JoinPolicy", 0))).RawResponse.SafeGetDict("NewTeam")!.SafeGetLong("TeamId");
        await Earn(ben, timed, 500, "moved");
        var teams = await Table(ana, timed, "UpdatedTeamLeaderboard");
        Assert.Contains((team, 9000), teams);
        Assert.Contains((other, 3500), teams);
        // OrderByDescending keeps the order of equal elements, so this comparison accepts teams
        // with the same points in any order.
        Assert.Equal(teams.OrderByDescending(place => place.Points), teams);

        // A player joins in the last minutes.
        using var late = await TestPlayer.Enter(backend.Address);
        await late.Ask("Event/EventRegister", ("EventId", timed.Id));
        await late.Ask("Team/Join", ("TeamId", team), ("Level", 1));
        await Earn(late, timed, 300, "late");
        // The late player has 300 points, fewer than the 930 that are told here. After the end,
        // this player's claim therefore succeeds without a prize tier.
        Assert.Equal(930, (await late.Ask("Event/RefreshEventLeaderboard", ("EventId", timed.Id))).RawResponse.SafeGetDict("UpdatedLeaderboard")!.SafeGetInt("LeastPoints"));

        // No prize can be claimed while the event is running.
        Assert.Equal(Refused, (await ana.Ask("Event/ClaimRewards", ("EventId", timed.Id))).ErrorCode);
        // Sets the clock to 200 seconds after the end, whatever time it is now: the target and the
        // current time are both counted from the Unix epoch, and the difference is added. By then,
        // late points are no longer accepted.
        backend.Time.Ahead += TimeSpan.FromSeconds(timed.EndsOn + 200) - (backend.Time.GetUtcNow() - DateTimeOffset.UnixEpoch);
        Assert.Equal(Refused, (await Earn(ana, timed, 4000, "late")).ErrorCode);
        var prize = (await ana.Ask("Event/ClaimRewards", ("EventId", timed.Id))).RawResponse;
        // Ranks begin at 0, so the index in the team leaderboard is the expected rank.
        int place = (await Table(ana, timed, "UpdatedTeamLeaderboard")).FindIndex(line => line.Id == team);
        Assert.Equal((place, true), (prize.SafeGetInt("Rank"), prize.ContainsKey("PrizeTier")));
        Assert.False((await late.Ask("Event/ClaimRewards", ("EventId", timed.Id))).RawResponse.ContainsKey("PrizeTier"));
        // Ana's team loses its last members here. Her rank must still be the same when she claims
        // again four weeks later.
        await late.Ask("Team/Leave");
        await ana.Ask("Team/Leave");

        // The last member leaves. The team no longer exists, but its position still counts.
        int won = (await Table(ben, timed, "UpdatedTeamLeaderboard")).FindIndex(line => line.Id == other);
        await ben.Ask("Team/Leave");
        Assert.Equal(won, (await ben.Ask("Event/ClaimRewards", ("EventId", timed.Id))).RawResponse.SafeGetInt("Rank"));
        // The event ended 28 days ago and is still listed. Three days later the limit of 30 days
        // has passed, and since the prize has been claimed, nothing keeps it in the list.
        backend.Time.Ahead += TimeSpan.FromDays(28);
        await ana.Game.Identify();
        Assert.Contains(timed.Id, Known(await ana.Game.EnterSocial()));
        Assert.Equal(place, (await ana.Ask("Event/ClaimRewards", ("EventId", timed.Id))).RawResponse.SafeGetInt("Rank"));
        backend.Time.Ahead += TimeSpan.FromDays(3);
        await ana.Game.Identify();
        Assert.DoesNotContain(timed.Id, Known(await ana.Game.EnterSocial()));
    }

    /// <summary>Only events with a pending prize are listed, because games load all listed events at each start.</summary>
    [Theory]
    [InlineData(120, true)]
    [InlineData(190, false)]
    public async Task Events_with_an_unclaimed_prize_stay_listed_for_months(int daysAway, bool isPaid)
    {
        using var ana = await TestPlayer.Enter(backend.Address);
        using var ben = await TestPlayer.Enter(backend.Address);
        var timed = GoTo("", await ana.Game.EnterSocial(), "Global");
        // The catalog is requested again, because the first GoTo may have moved the clock. Both
        // events are then open at the same time.
        var today = GoTo("DailyTotalScore", await ana.Game.EnterSocial());
        foreach (var player in new[] { ana, ben })
        {
            await player.Ask("Event/EventRegister", ("EventId", timed.Id));
            await player.Ask("Event/EventRegister", ("EventId", today.Id));
        }

        // Twelve matches of 20,000 points are enough for a prize in the long event. Ben registers
        // for the same events but earns nothing, so nothing may stay listed for him.
        for (int match = 0; match < 12; match++)
        {
            Assert.True((await Earn(ana, timed, 20_000, $"weekend {match}")).Successful);
        }

        Assert.True((await Earn(ana, today, 25_000, "day")).Successful);

        backend.Time.Ahead += TimeSpan.FromDays(daysAway);
        // The daily event is missing from the expected list although Ana earned points in it,
        // because it has no prize to wait for.
        Assert.Equal(isPaid ? [timed.Id] : [], await FindOld(ana));
        Assert.Empty(await FindOld(ben));
        if (!isPaid)
        {
            return;
        }

        // If the game is killed, it can request the prize again at the next start. After some time, the event counts as settled.
        var prize = (await ana.Ask("Event/ClaimRewards", ("EventId", timed.Id))).RawResponse;
        Assert.True(prize.ContainsKey("PrizeTier"));
        // A claimed prize can be requested again for about a month, counted from the first claim.
        // After 20 days the event is still listed, and after 31 days it is gone, although the
        // prize was requested again in between.
        backend.Time.Ahead += TimeSpan.FromDays(20);
        Assert.Equal([timed.Id], await FindOld(ana));
        Assert.Equal(prize.SafeGetInt("Rank"), (await ana.Ask("Event/ClaimRewards", ("EventId", timed.Id))).RawResponse.SafeGetInt("Rank"));
        backend.Time.Ahead += TimeSpan.FromDays(11);
        Assert.Empty(await FindOld(ana));

        // Returns the listed events that ended more than 30 days ago. Newer ones and journeys are
        // left out, because they are listed without a pending prize.
        async Task<List<long>> FindOld(TestPlayer player)
        {
            await player.Game.Identify();
            long now = backend.Time.GetUtcNow().ToUnixTimeSeconds();
            return [.. GetCatalog(await player.Game.EnterSocial())
                .Where(raw => raw.SafeGetString("TemplateName") != Journey && raw.SafeGetLong("EndsOn") < now - (30 * 86_400)).Select(raw => raw.SafeGetLong("UniqueId"))];
        }
    }

    /// <summary>For these events, only the game knows whether the prize has been received.</summary>
    [Fact]
    public async Task An_old_event_is_listed_again_if_the_game_reports_it_as_unsettled()
    {
        using var ana = await TestPlayer.Enter(backend.Address);
        using var ben = await TestPlayer.Enter(backend.Address);
        var entrance = await ana.Game.EnterSocial();
        long journey = GetCatalog(entrance).First(timed => timed.SafeGetString("TemplateName") == Journey).SafeGetLong("UniqueId");
        var board = GoTo("DailyTotalScore", entrance);
        await ana.Ask("Event/EventRegister", ("EventId", board.Id));
        Assert.True((await Earn(ana, board, 25_000, "day")).Successful);
        backend.Time.Ahead += TimeSpan.FromDays(2);
        // The final table is kept for comparison, since the player data behind it is partly
        // deleted later.
        var end = await Table(ana, board, "UpdatedLeaderboard");
        Assert.Contains((ana.Id, 25_000), end);

        backend.Time.Ahead += TimeSpan.FromDays(118);
        Assert.Empty(await Hear(ana));
        // Without a report, nothing is listed after 120 days. Reported IDs that belong to no event
        // of this player must not disturb the answer, not even the extreme ones.
        Assert.Equal([board.Id, journey], await Hear(ana, board.Id, journey, board.Id + 1, long.MaxValue, -1));
        // Ben never registered for the leaderboard event, so reporting it doesn't help him. The
        // journey is listed for him too, because the services don't know who took part in it.
        Assert.Equal([journey], await Hear(ben, board.Id, journey));

        // The receipts are deleted after a while, but the leaderboard stays the same.
        using var records = new SqliteConnection($"Data Source={Path.Combine(backend.DataFolder, "services.db")};Pooling=False");
        // Reads the database of the running services directly, because no request shows whether
        // old rows have been deleted. Pooling is off, so the file is released as soon as the
        // connection is disposed.
        records.Open();
        await WaitUntilGone("event_players WHERE receipts <> '' AND");
        Assert.Equal(end, await Table(ana, board, "UpdatedLeaderboard"));

        backend.Time.Ahead += TimeSpan.FromDays(70);
        // After 190 days the report has no effect any more, and the rows of the players are
        // deleted as well.
        Assert.Empty(await Hear(ana, board.Id, journey));
        await WaitUntilGone("event_players WHERE");

        // The argument is the start of a condition and must end in WHERE or AND, because the event
        // ID is appended to it. The rows disappear some time after the clock has moved, so this
        // polls for up to about ten seconds before the final check.
        async Task WaitUntilGone(string rows)
        {
            using var command = new SqliteCommand($"SELECT COUNT(*) FROM {rows} event_id = {board.Id}", records);
            for (int i = 0; i < 100 && (long)command.ExecuteScalar()! > 0; i++)
            {
                await Task.Delay(100);
            }

            Assert.Equal(0L, command.ExecuteScalar());
        }

        // Enters again with the events that the game calls unsettled, and returns which of the two
        // known events are listed, ordered by ID. The states in the answer must match this list
        // exactly, except that a journey has no state.
        async Task<List<long>> Hear(TestPlayer player, params long[] unsettled)
        {
            await player.Game.Identify();
            var answer = await player.Game.EnterSocial(unsettled);
            var states = answer.RawResponse.SafeGetDict("EventInit")!.SafeGetDict("MyEventState")!.SafeGetList("ActiveEventState")!.Cast<Dictionary<string, object?>>();
            var told = Known(answer).Intersect([board.Id, journey]).Order().ToList();
            Assert.Equal(told.Where(id => id != journey), states.Select(state => state.SafeGetLong("EventId")));
            return told;
        }
    }

    [Fact]
    public async Task All_players_see_the_same_event_leaderboard_and_its_final_ranking_is_kept()
    {
        using var ana = await TestPlayer.Enter(backend.Address);
        using var ben = await TestPlayer.Enter(backend.Address);
        var timed = GoTo("DailyTotalScore", await ana.Game.EnterSocial());
        foreach (var (player, points) in new[] { (ana, 15_000), (ben, 3000) })
        {
            await player.Ask("Event/EventRegister", ("EventId", timed.Id));
            Assert.Equal(points, (await Earn(player, timed, points, "first")).RawResponse.SafeGetInt("Score"));
        }

        var early = await Table(ana, timed, "UpdatedLeaderboard");
        // The other players in the table must not be different for each viewer.
        Assert.Equal(early, await Table(ben, timed, "UpdatedLeaderboard"));
        backend.Time.Ahead += TimeSpan.FromHours(12);
        var late = await Table(ben, timed, "UpdatedLeaderboard");
        // Points may only grow during the event, and nobody who was visible earlier may disappear.
        Assert.All(early, line => Assert.True(late.Single(other => other.Id == line.Id).Points >= line.Points));

        backend.Time.Ahead += TimeSpan.FromSeconds(timed.EndsOn + 200) - (backend.Time.GetUtcNow() - DateTimeOffset.UnixEpoch);
        var end = await Table(ana, timed, "UpdatedLeaderboard");
        Assert.InRange(end.Count, 40, 50);
        Assert.Equal(end.OrderByDescending(line => line.Points), end);
        // Claims right after the end and again three weeks later. The rank must match the final
        // table both times, and there is no prize tier in this event.
        foreach (var wait in new[] { TimeSpan.Zero, TimeSpan.FromDays(21) })
        {
            backend.Time.Ahead += wait;
            foreach (var player in new[] { ana, ben })
            {
                var prize = (await player.Ask("Event/ClaimRewards", ("EventId", timed.Id))).RawResponse;
                Assert.Equal((end.FindIndex(line => line.Id == player.Id), false), (prize.SafeGetInt("Rank"), prize.ContainsKey("PrizeTier")));
            }
        }
    }

    [Fact]
    public async Task Points_and_levels_are_limited_to_what_a_player_could_have_earned()
    {
        using var first = await TestPlayer.Enter(backend.Address);
        var timed = GoTo("DailyTotalScore", await first.Game.EnterSocial());
        // The first player is only needed to move the clock. Ana enters afterwards, so that the
        // jump doesn't count as time in which she could have played.
        using var ana = await TestPlayer.Enter(backend.Address);
        await ana.Ask("Event/EventRegister", ("EventId", timed.Id));
        await ana.Ask("League/Register");
        for (int i = 0; i < 12; i++)
        {
            // After a day offline, all matches are reported at once.
            Assert.True((await Earn(ana, timed, Most, $"match {i}")).Successful);
            Assert.True((await ana.Ask("League/IncrementScore", ("Amount", 300), ("AdToken", $"match {i}"))).Successful);
        }

        // Twelve matches of 25,000 points are accepted at once, but the thirteenth is too much for
        // now.
        Assert.Equal(TooFast, (await Earn(ana, timed, Most, "one more")).ErrorCode);
        Assert.Equal([(ana.Id, 12 * Most)], (await Table(ana, timed, "UpdatedLeaderboard")).Take(1));
        backend.Time.Ahead += TimeSpan.FromMinutes(20);
        // The same receipt works after 20 minutes, so a refused report doesn't use it up. The
        // score is now 13 * 25,000 = 325,000.
        Assert.Equal(13 * Most, (await Earn(ana, timed, Most, "one more")).RawResponse.SafeGetInt("Score"));
        for (int i = 0; i < 14; i++)
        {
            await ana.Ask("League/IncrementScore", ("Amount", 300), ("AdToken", $"invented {i}"));
        }

        // All reports together would be 26 * 300 = 7800 points, so some of the invented ones must
        // have been ignored. The range leaves room for the time that passes during the test.
        Assert.InRange((await ana.Ask("League/Refresh")).RawResponse.SafeGetDict("Player")!.SafeGetInt("LeaguePoints"), 6000, 6900);

        // New players can't have the highest levels yet, but can reach them over time.
        await Rise(1e6);
        Assert.InRange(await FindLevel(), 10, 20);
        // The possible level grows with the time since the player entered. The reported 60 is
        // still cut to between 30 and 40 after twelve hours, and after ten more days only the
        // highest level, 120, limits the reported 121.
        backend.Time.Ahead += TimeSpan.FromHours(12);
        await Rise(60);
        Assert.InRange(await FindLevel(), 30, 40);
        backend.Time.Ahead += TimeSpan.FromDays(10);
        await Rise(121);
        Assert.Equal(120, await FindLevel());

        // Reports a level without checking the answer, because a level that is too high is lowered
        // and not refused.
        Task<InitSocialResult> Rise(double level) =>
            ana.Ask("RecordLeaderboard", ("Scores", new[] { new Dictionary<string, object?> { ["LeaderboardName"] = "progression_score", ["LeaderboardScore"] = level } }));

        async Task<long> FindLevel()
        {
            var query = new Dictionary<string, object?> { ["LeaderboardName"] = "progression_score", ["QueryType"] = "QueryNeighborhood", ["QueryRangeSize"] = 1 };
            return (await ana.Ask("Query", ("Queries", new Dictionary<string, object?> { ["q"] = query }))).RawResponse.SafeGetDict("Queries")!.SafeGetDict("q")!.SafeGetPidList("Scores")![0];
        }
    }

    /// <summary>On a bad connection, requests can arrive in the wrong order.</summary>
    [Fact]
    public async Task Only_the_best_match_counts_in_a_high_score_event()
    {
        using var ana = await TestPlayer.Enter(backend.Address);
        var timed = GoTo("DailyHighScore", await ana.Game.EnterSocial());
        await ana.Ask("Event/EventRegister", ("EventId", timed.Id));
        // Reports 7250 points as the total of the day, which then is the limit for the best match.
        await Play(ana, timed, 7250);
        // The score is the maximum and not the sum: 7200 stays when 6200 arrives, and only 7250
        // replaces it.
        foreach (var (reached, best) in new[] { (7200, 7200), (6200, 7200), (7250, 7250) })
        {
            Assert.Equal(best, (await Earn(ana, timed, reached, $"match {reached}")).RawResponse.SafeGetInt("Score"));
        }

        // A player's best match can't have more points than all matches of the day together.
        Assert.Equal(TooFast, (await Earn(ana, timed, 9000, "invented")).ErrorCode);
    }

    /// <summary>A second device doesn't know the day's best match, and reports all of its own for the week.</summary>
    [Fact]
    public async Task The_weekly_ranking_adds_up_the_best_result_of_each_day_across_devices()
    {
        using var ana = await TestPlayer.Enter(backend.Address);
        var week = GoTo("RankingChallengeWeekly", await ana.Game.EnterSocial());

        // Starts at the beginning of a week, so that there is enough time for all steps.
        backend.Time.Ahead += DateTimeOffset.FromUnixTimeSeconds(week.EndsOn + 3600) - backend.Time.GetUtcNow();
        // The clock is now an hour into the following week, so the event has to be looked up
        // again.
        week = GoTo("RankingChallengeWeekly", await ana.Game.EnterSocial());
        var day = GoTo("RankingChallengeDaily", await ana.Game.EnterSocial());
        await ana.Ask("Event/EventRegister", ("EventId", week.Id));
        // The week adds up the best match of each day. On the first day 5000 doesn't beat 6000,
        // but 6500 does, and the second day adds 4000, which makes 10,500.
        foreach (var (days, points, sum) in new[] { (0, 6000, 6000), (0, 5000, 6000), (0, 6500, 6500), (1, 4000, 10_500) })
        {
            // Daily events have consecutive IDs, so adding the number of days gives the event of a
            // later day.
            var today = day with { Id = day.Id + days };
            backend.Time.Ahead += TimeSpan.FromDays(days);
            await ana.Ask("Event/EventRegister", ("EventId", today.Id));
            // The match is reported to the day before the week, because the expected sum for the
            // week follows from the best results of the days.
            Assert.True((await Earn(ana, today, points, $"day {points}")).Successful);
            Assert.Equal(sum, (await Earn(ana, week, points, $"week {points}")).RawResponse.SafeGetInt("Score"));
            Assert.Contains((ana.Id, sum), await Table(ana, week, "UpdatedLeaderboard"));
        }

        // After some time offline, the game reports matches of past days, whose leaderboards are already closed.
        foreach (var (days, points, sum) in new[] { (0, 7000, 11_000), (0, 6800, 11_000), (2, 3000, 14_000) })
        {
            // The first two reports belong to the first day, which is over. There 7000 replaces
            // 6500, giving 7000 + 4000, and 6800 changes nothing. For the last one the clock moves
            // from the second day to the fourth, and the match belongs to the third, which adds
            // 3000.
            var late = day with { Id = day.Id + days };
            var board = days == 0 ? await Table(ana, late, "UpdatedLeaderboard") : [];
            backend.Time.Ahead += TimeSpan.FromDays(days);
            await ana.Ask("Event/EventRegister", ("EventId", late.Id));
            Assert.True((await Earn(ana, late, points, $"late {points}")).Successful);
            Assert.Equal(sum, (await Earn(ana, week, points, $"late week {points}")).RawResponse.SafeGetInt("Score"));
            // The late points count for the week only. The table of the first day must stay as it
            // was, and the table of the third day must not contain Ana.
            Assert.Equal(days == 0 ? board : [], (await Table(ana, late, "UpdatedLeaderboard")).Where(line => days == 0 || line.Id == ana.Id));
        }
    }

    /// <summary>The game has been open for days, so its clock is slightly off, and a match ends just as the next event begins.</summary>
    [Fact]
    public async Task Event_points_are_accepted_when_the_clock_of_the_game_is_slightly_ahead()
    {
        using var ana = await TestPlayer.Enter(backend.Address);
        var timed = GoTo("DailyTotalScore", await ana.Game.EnterSocial());
        // The next daily event has the following ID and ends 86,400 seconds, one day, later.
        var next = timed with { Id = timed.Id + 1, EndsOn = timed.EndsOn + 86_400 };
        // Sets the clock to ten seconds before the current event ends. The next one hasn't begun
        // for the services, but they already accept registrations and points for it.
        backend.Time.Ahead += TimeSpan.FromSeconds(timed.EndsOn - 10) - (backend.Time.GetUtcNow() - DateTimeOffset.UnixEpoch);
        await ana.Ask("Event/EventRegister", ("EventId", next.Id));
        Assert.Equal(5000, (await Earn(ana, next, 5000, "first")).RawResponse.SafeGetInt("Score"));
        Assert.Contains((ana.Id, 5000), await Table(ana, next, "UpdatedLeaderboard"));
    }

    [Fact]
    public async Task Forged_event_requests_earn_no_points_or_prizes()
    {
        using var ana = await TestPlayer.Enter(backend.Address);
        using var ben = await TestPlayer.Enter(backend.Address);
        var board = GoTo("DailyHighScore", await ana.Game.EnterSocial());
        // The request names Ben as the player, but must register Ana, who sends it. Ben's own
        // report is refused further down, because he isn't registered.
        await ana.Ask("Event/EventRegister", ("EventId", board.Id), ("PlayerId", ben.Id), ("ParticipantId", ben.Id));

        // Events that don't exist, that ended years ago, or that begin in thousands of years.
        foreach (long id in new[] { 0, -1, long.MinValue, long.MaxValue, 99_000_001, 3_000_000, 3_999_999 })
        {
            // All actions get the same arguments, the union of what they need, so that a refusal
            // is caused by the event ID and not by a missing value.
            foreach (string action in new[] { "EventRegister", "IncrementScore", "ClaimRewards", "ClaimThresholdRewards", "RefreshEventLeaderboard" })
            {
                if (id != 3_000_000 || action != "RefreshEventLeaderboard")
                {
                    var reply = await ana.Ask("Event/" + action, ("EventId", id), ("Amount", 1), ("AdToken", "x"), ("ScoreName", "DailyTotalScore"), ("ThresholdClaimed", 1));
                    Assert.True(reply.ErrorCode == Refused, $"{action} {id}: {reply.ErrorCode}");
                }
            }
        }

        // Without this total, the best match of 25,000 points below would be refused as too fast.
        await Play(ana, board, Most);

        // Points for another player, without a receipt or with a wrong name, and a prize that the event doesn't have.
        await ana.Ask("Event/IncrementScore", ("EventId", board.Id), ("Amount", Most), ("AdToken", "one"), ("ScoreName", board.Score), ("PlayerId", ben.Id), ("ParticipantId", ben.Id));
        Assert.Equal(Refused, (await Earn(ben, board, 100, "not in it")).ErrorCode);
        // A receipt must neither be empty nor very long, as it is needed to recognize repeated
        // reports.
        Assert.Equal(Refused, (await Earn(ana, board, 100, "")).ErrorCode);
        Assert.Equal(Refused, (await Earn(ana, board, 100, new string('x', 5000))).ErrorCode);
        // The name of the score must be the one that the event counts.
        Assert.Equal(Refused, (await Earn(ana, board with { Score = "DailyWins" }, 1, "other")).ErrorCode);
        Assert.Equal(Refused, (await ana.Ask("Event/ClaimThresholdRewards", ("EventId", board.Id), ("ThresholdClaimed", 1))).ErrorCode);

        // Repeating the best match doesn't add points, and the result is limited to the maximum.
        Assert.Equal(Most, (await Earn(ana, board, Most + 6000, "again")).RawResponse.SafeGetInt("Score"));
        var table = await Table(ben, board, "UpdatedLeaderboard");
        // The points that were sent in Ben's name count for Ana, and Ben doesn't appear in the
        // table.
        Assert.Equal((ana.Id, Most), table[0]);
        Assert.DoesNotContain(table, line => line.Id == ben.Id);

        var goal = GoTo("", await ana.Game.EnterSocial(), "Solo");
        await ana.Ask("Event/EventRegister", ("EventId", goal.Id));
        await Earn(ana, goal, 1, "win");
        // One point isn't enough for the first step, and the other numbers are refused too,
        // including zero, negative and huge ones.
        foreach (int step in new[] { 1, 0, -1, 2, int.MaxValue })
        {
            Assert.Equal(Refused, (await ana.Ask("Event/ClaimThresholdRewards", ("EventId", goal.Id), ("ThresholdClaimed", step))).ErrorCode);
        }
    }

    /// <summary>The points of a regular player on a typical day or week, and on the best of fourteen.</summary>
    [Theory]
    [InlineData("DailyTotalScore", 43_400, 70_000)]
    [InlineData("DailyHighScore", 6400, 8000)]
    [InlineData("DailyWins", 31, 42)]
    public async Task A_regular_player_usually_ranks_about_tenth_and_sometimes_near_the_top(string type, int usual, int rare)
    {
        using var ana = await TestPlayer.Enter(backend.Address);
        var timed = GoTo(type, await ana.Game.EnterSocial());
        var (usualPlaces, rarePlaces) = (new List<int>(), new List<int>());
        for (int back = 1; back <= 40; back++)
        {
            // Looks at the tables of the last 40 events of this type, whose IDs go back one by
            // one. The player takes part in none of them, and the place is calculated from the
            // number of lines with more points: nine better lines mean place 10.
            var board = await Table(ana, timed with { Id = timed.Id - back }, "UpdatedLeaderboard");
            usualPlaces.Add(board.Count(line => line.Points > usual) + 1);
            rarePlaces.Add(board.Count(line => line.Points > rare) + 1);
        }

        Assert.InRange(usualPlaces.Average(), 7, 15);
        Assert.InRange(rarePlaces.Average(), 1, 3);
    }

    /// <summary>Advances the clock to the next event of a type that doesn't end in the next hours, while the test is running.</summary>
    private (long Id, long EndsOn, string Score) GoTo(string type, InitSocialResult entrance, string scope = "")
    {
        // An event that ends sooner could be over before the test is done, since some tests move
        // the clock by twelve hours.
        long earliestEnd = (backend.Time.GetUtcNow() + TimeSpan.FromHours(12)).ToUnixTimeSeconds();
        // The scope is a dictionary with exactly one entry: its key is the kind of scope, and its
        // value contains the type. The type must always match, and the kind only if one is given.
        // If no event fits, First throws and the test fails.
        var next = GetCatalog(entrance)
            .First(raw => raw.SafeGetLong("EndsOn") > earliestEnd && raw.SafeGetDict("Configuration")!.SafeGetDict("Scope")!.Single() is var (kind, inside)
                && ((Dictionary<string, object?>)inside!).SafeGetString("Type") == type && (scope.Length == 0 || kind == scope));
        var wait = DateTimeOffset.FromUnixTimeSeconds(next.SafeGetLong("StartsOn") + 3600) - backend.Time.GetUtcNow();
        // The clock only moves forward. If the event begins in five hours, six hours are added,
        // and if it began three hours ago, nothing changes.
        backend.Time.Ahead += wait > TimeSpan.Zero ? wait : TimeSpan.Zero;
        return (next.SafeGetLong("UniqueId"), next.SafeGetLong("EndsOn"), next.SafeGetDict("Configuration")!.SafeGetDict("Scoring")!.SafeGetString("PrimaryScoreName"));
    }

    /// <summary>Reports points to the daily event that adds up all matches. The best result can't be higher than that total.</summary>
    private static async Task Play(TestPlayer player, (long Id, long EndsOn, string Score) best, int points)
    {
        // The total event of the same day has an ID that is lower by 1,000,000. This only holds
        // for DailyHighScore events, so other types must not be passed in.
        var all = best with { Id = best.Id - 1_000_000, Score = "DailyTotalScore" };
        await player.Ask("Event/EventRegister", ("EventId", all.Id));
        Assert.True((await Earn(player, all, points, "all")).Successful);
    }

    /// <summary>
    /// Returns the whole answer, so that callers can check either the new score or the error code.
    /// Reports with a receipt that was already counted don't add points, so each new match needs
    /// another receipt.
    /// </summary>
    private static Task<InitSocialResult> Earn(TestPlayer player, (long Id, long EndsOn, string Score) timed, int amount, string receipt) =>
        player.Ask("Event/IncrementScore", ("EventId", timed.Id), ("Amount", amount), ("AdToken", receipt), ("ScoreName", timed.Score));

    /// <summary>
    /// The name selects the table of the players or that of the teams. Team lines also have their
    /// ID in the PlayerId field. The order of the services is kept, because the tests derive ranks
    /// from it.
    /// </summary>
    private static async Task<List<(long Id, int Points)>> Table(TestPlayer player, (long Id, long EndsOn, string Score) timed, string name) =>
    [
        .. (await player.Ask("Event/RefreshEventLeaderboard", ("EventId", timed.Id))).RawResponse.SafeGetDict(name)!.SafeGetList("Scores")!
            .Cast<Dictionary<string, object?>>().Select(line => (line.SafeGetLong("PlayerId"), line.SafeGetInt("Score"))),
    ];

    private static IEnumerable<long> Known(InitSocialResult entrance) => GetCatalog(entrance).Select(raw => raw.SafeGetLong("UniqueId"));

    /// <summary>
    /// Reads the untyped answer, so the tests see what the services really sent and not what the
    /// game made of it.
    /// </summary>
    private static IEnumerable<Dictionary<string, object?>> GetCatalog(InitSocialResult answer) =>
        answer.RawResponse.SafeGetDict("EventInit")!.SafeGetDict("Catalog")!.SafeGetList("ActiveEvents")!.Cast<Dictionary<string, object?>>();

    /// <summary>
    /// A clock that stands still, so that no event can begin or end while the game sorts the list.
    /// </summary>
    private sealed class Clock(DateTime now) : ITimeProvider
    {
        public DateTime GetGameTime() => now;
    }
}
