/*
 * Checks the weekly league through the requests a game sends: rules, points, bots, results and
 * rewards. The tests share one backend, so they enter new players and move its clock with
 * Time.Ahead, which Dispose sets back after each test. A typical test calls Join, reports wins
 * with League/IncrementScore and moves past the end of the season. It then reads the answer to
 * League/Refresh with Table for the scores and Results for finished seasons.
 */
using Studio.Game;

namespace Studio.Backend.Tests;

public sealed class LeagueTest(TestBackend backend) : IClassFixture<TestBackend>, IDisposable
{
    private const int Refused = 1002;
    private const int Places = 30;

    private static readonly TimeSpan _week = TimeSpan.FromDays(7);

    /// <summary>
    /// xUnit calls this after each test. Without it, the weeks skipped by one test would shift the
    /// starting time of the next.
    /// </summary>
    public void Dispose() => backend.Time.Ahead = default;

    [Fact]
    public async Task Games_can_parse_the_league_rules_and_the_campaigns()
    {
        using var ana = await TestPlayer.Enter(backend.Address);
        await ana.Game.MakePlayer();
        ana.Game.App.Do(() =>
        {
            var rules = LeagueConfiguration.Parse(ana.Entrance.RawResponse.SafeGetDict("League")!)!;
            Assert.Equal(
                ["Beginner1", "Beginner2", "Beginner3", "Rookie1", "Rookie2", "Rookie3", "Pro1", "Pro2", "Pro3", "Genius", "Genius2", "Genius3", "Champion"],
                rules.Tiers.Select(tier => tier.Id));
            Assert.All(rules.Tiers, tier => Assert.Equal(Places, tier.TotalSize));
            // Positions count from 0, so the prizes cover 0 to 9, and position 10, the eleventh
            // place, gets none.
            Assert.All(rules.Tiers, tier => Assert.Equal([0, 9], [tier.RewardStructure.PrizeTiers[0].StartThreshold, tier.RewardStructure.PrizeTiers[^1].EndThreshold]));
            Assert.Null(rules.Tiers[0].RewardStructure.GetRewardForPosition(10));
            Assert.Equal(0, rules.Tiers[^1].PromotionCount);
            // Compares the constants of LeagueAction, read by reflection, with the rules in both
            // directions: a name missing on either side fails the test. Sorting makes their order
            // irrelevant.
            Assert.Equal(
                typeof(LeagueAction).GetFields().Select(field => (string)field.GetRawConstantValue()!).Order(), rules.ScoringActions.Select(action => action.ScoringName).Order());

            var campaigns = new LiveOpsManager();
            campaigns.Init(ana.Entrance, ServiceLocator.Time);
            Assert.NotEmpty(campaigns.GetUpcomingEvents());
            Assert.All(campaigns.GetUpcomingEvents(), campaign => Assert.NotEmpty(campaign.Effects));
        });
    }

    [Fact]
    public async Task Each_win_is_counted_once_and_the_table_is_sorted_by_points()
    {
        using var ana = await Join();
        using var ben = await Join();
        // The leaderboard has 30 places however few players have joined, because bots take the
        // free ones.
        Assert.Equal(Places, Table(await ana.Ask("League/Refresh")).Count);
        // AdToken identifies a win. The third report repeats the token of the first, so its points
        // aren't added again: 45 + 30 = 75.
        await ana.Ask("League/IncrementScore", ("Amount", 45), ("AdToken", "one"));
        await ana.Ask("League/IncrementScore", ("Amount", 30), ("AdToken", "two"));
        await ana.Ask("League/IncrementScore", ("Amount", 45), ("AdToken", "one"));
        // -1 lies below the accepted range and 501 just above it, as 500 is accepted in another
        // test. int.MaxValue would overflow an int if it were added to the 75 points.
        foreach (int amount in new[] { -1, 501, int.MaxValue })
        {
            Assert.Equal(Refused, (await ana.Ask("League/IncrementScore", ("Amount", amount))).ErrorCode);
        }

        Assert.Equal(Refused, (await ana.Ask("League/AdminAction", ("AdminActionType", "AddLeagueTier"))).ErrorCode);
        var table = Table(await ben.Ask("League/Refresh"));
        Assert.Equal(Places, table.Count);
        Assert.Equal(75, table.Single(place => place.Player == ana.Id).Points);
        Assert.Equal(0, table.Single(place => place.Player == ben.Id).Points);
        // The sort is stable, so players with equal points keep their places, and the comparison
        // fails just for points that are out of order.
        Assert.Equal(table.OrderByDescending(place => place.Points), table);
        Assert.Equal("Beginner1", (await ben.Ask("ResolveProfiles", ("PlayerIds", new[] { ana.Id }))).RawResponse
            .SafeGetDict("Results")!.Values.Cast<Dictionary<string, object?>>().Single().SafeGetString("CurrentLeague"));
    }

    [Fact]
    public async Task Bots_never_lose_points_during_a_season()
    {
        using var ana = await Join();
        var before = Table(await ana.Ask("League/Refresh")).ToDictionary(place => place.Player, place => place.Points);
        // The end is computed once, before the clock moves. Steps of 6 hours are taken while more
        // than 7 remain, so the last one stops between 1 and 7 hours before the end, and no
        // refresh in the loop sees the next season.
        for (var end = SeasonEnd(); backend.Time.GetUtcNow() < end - TimeSpan.FromHours(7);)
        {
            backend.Time.Ahead += TimeSpan.FromHours(6);
            var now = Table(await ana.Ask("League/Refresh")).ToDictionary(place => place.Player, place => place.Points);
            // The same players must stay in the table during the season, which also makes the
            // lookup by player in the next line valid.
            Assert.Equal(before.Keys.Order(), now.Keys.Order());
            Assert.All(now, place => Assert.InRange(place.Value, before[place.Key], int.MaxValue));
            before = now;
        }

        // At most 7 hours are left, so one day leads into the next season. The final table must
        // not fall behind the last one seen.
        backend.Time.Ahead += TimeSpan.FromDays(1);
        var last = Results(await ana.Ask("League/Refresh")).Single().SafeGetDict("FinalLeaderboard")!;
        Assert.All(Table(last), place => Assert.InRange(place.Points, before[place.Player], int.MaxValue));
    }

    /// <summary>The points are reported just before the season ends, and the game is closed afterwards.</summary>
    [Fact]
    public async Task Points_of_a_week_offline_are_accepted_at_once_but_not_from_a_new_player()
    {
        using var ana = await Join();
        // Sets the clock to 30 minutes before the end of the following season. If the current one
        // has 2 days left, that is a step of 8 days and 23.5 hours.
        backend.Time.Ahead += SeasonEnd() + _week - TimeSpan.FromMinutes(30) - backend.Time.GetUtcNow();
        for (int win = 0; win < 140; win++)
        {
            Assert.True((await ana.Ask("League/IncrementScore", ("Amount", 100), ("AdToken", $"win {win}"))).Successful);
        }

        // A new player can't have won that much yet.
        using var ben = await Join();
        int believed = 0;
        // Counts the accepted reports up to the first refusal. A new token for each keeps them
        // from being taken for repeats.
        while ((await ben.Ask("League/IncrementScore", ("Amount", 100), ("AdToken", $"win {believed}"))).Successful)
        {
            believed++;
        }

        // 60 reports of 100 points make 6,000, while Ana's 14,000 were accepted after her longer
        // time as a player.
        Assert.Equal(60, believed);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task A_player_who_joins_on_the_last_evening_gets_no_prize(bool hasBots)
    {
        // The clock moves before the player enters, so she exists for just the last 30 minutes of
        // the season.
        backend.Time.Ahead += SeasonEnd() - TimeSpan.FromMinutes(30) - backend.Time.GetUtcNow();
        using var ana = await TestPlayer.Enter(backend.Address);

        // Players who don't want bots get a separate leaderboard, which nobody else joins here.
        await ana.Ask("Init", ("Language", "en-US"), ("AllowBotsInLeagues", hasBots));
        // Init comes first, so that the choice about bots is known when the player gets a
        // leaderboard.
        await ana.Ask("League/Register");
        await ana.Ask("League/IncrementScore", ("Amount", 50), ("AdToken", "lesson"));
        Assert.Equal(hasBots ? Places : 1, Table(await ana.Ask("League/Refresh")).Count);
        backend.Time.Ahead += TimeSpan.FromHours(1);
        var result = Results(await ana.Ask("League/Refresh"))[^1];
        Assert.Equal(("Beginner1", false), (result.SafeGetString("NewLeague"), result.ContainsKey("RewardTier")));
    }

    [Fact]
    public async Task The_result_of_a_season_is_returned_until_its_rewards_are_claimed()
    {
        using var ana = await Join();
        using var ben = await Join();
        // Ten wins with separate tokens give the 5,000 points that the final table must show.
        for (int win = 0; win < 10; win++)
        {
            await ana.Ask("League/IncrementScore", ("Amount", 500), ("AdToken", $"win {win}"));
        }

        // Ana is away for three seasons, in which another player plays.
        for (int season = 0; season < 3; season++)
        {
            backend.Time.Ahead += _week;
            Assert.True((await ben.Ask("League/Refresh")).Successful);
        }

        backend.Time.Ahead += _week;
        var answer = await ana.Ask("League/Refresh");
        // Four seasons have ended, but Single requires exactly one result, that of the season Ana
        // played. The seasons she missed add none.
        var result = Results(answer).Single();
        // The default of -1 keeps a missing Position from passing as first place, which is 0.
        Assert.Equal((0, "Beginner1", "Beginner2", true), (
            result.SafeGetInt("Position", -1), result.SafeGetString("CompletedLeague"), result.SafeGetString("NewLeague"), result.SafeGetBool("DidPromote")));
        Assert.NotNull(result.SafeGetDict("RewardTier"));
        Assert.Equal((ana.Id, 5000), Table(result.SafeGetDict("FinalLeaderboard")!)[0]);
        Assert.Equal("Beginner2", answer.RawResponse.SafeGetDict("Player")!.SafeGetString("CurrentLeague"));
        Assert.Equal(0, Table(answer).Single(place => place.Player == ana.Id).Points);

        // The answer to the claim already lacks the claimed result. Claiming the same season again
        // succeeds too, so a game that lost the first answer can repeat the request.
        Assert.Empty(Results(await ana.Ask("League/ClaimRewards", ("Season", result.SafeGetInt("Season")))));
        Assert.True((await ana.Ask("League/ClaimRewards", ("Season", result.SafeGetInt("Season")))).Successful);

        // Players without points aren't promoted.
        Assert.All(Results(await ben.Ask("League/Refresh")), idle => Assert.Equal(("Beginner1", false), (idle.SafeGetString("NewLeague"), idle.ContainsKey("RewardTier"))));
    }

    [Fact]
    public async Task Deleting_an_account_removes_the_player_from_the_leaderboard()
    {
        using var ana = await Join();
        using var ben = await Join();
        await ana.Game.Do(ana.Game.Accounts.DeleteUserAccount);
        var table = Table(await ben.Ask("League/Refresh"));
        // The place that became free is filled again, so the table doesn't shrink to 29.
        Assert.Equal(Places, table.Count);
        Assert.DoesNotContain(table, place => place.Player == ana.Id);
    }

    /// <summary>
    /// Enters a new player who is registered for the league. The caller must dispose the player.
    /// </summary>
    private async Task<TestPlayer> Join()
    {
        var player = await TestPlayer.Enter(backend.Address);
        Assert.True((await player.Ask("League/Register")).Successful);
        return player;
    }

    /// <summary>
    /// Finds the next whole number of weeks after a fixed start, by the test clock. Ten days after
    /// the start, 10 / 7 rounds down to 1, so the season ends after 2 weeks. At exactly 14 days the
    /// result is 21 days, because that moment belongs to the next season.
    /// </summary>
    private DateTimeOffset SeasonEnd()
    {
        var first = DateTimeOffset.UnixEpoch.AddSeconds(1_704_067_200);
        return first + (_week * (Math.Floor((backend.Time.GetUtcNow() - first) / _week) + 1));
    }

    /// <summary>
    /// Reads the results that haven't been claimed yet from the Player part of an answer.
    /// </summary>
    private static List<Dictionary<string, object?>> Results(InitSocialResult answer) =>
        [.. answer.RawResponse.SafeGetDict("Player")!.SafeGetList("LeagueRewards")!.Cast<Dictionary<string, object?>>()];

    /// <summary>
    /// Takes the current leaderboard from an answer; the other overload also reads the
    /// FinalLeaderboard of a result.
    /// </summary>
    private static List<(long Player, int Points)> Table(InitSocialResult answer) => Table(answer.RawResponse.SafeGetDict("Leaderboard")!);

    private static List<(long Player, int Points)> Table(Dictionary<string, object?> table) =>
        [.. table.SafeGetList("Scores")!.Cast<Dictionary<string, object?>>().Select(place => (place.SafeGetLong("PlayerId"), place.SafeGetInt("Score")))];
}
