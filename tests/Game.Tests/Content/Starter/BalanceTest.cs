/*
 * Simulates or calculates what a regular player earns from levels, divisions, leaderboards,
 * achievements and the shop, and compares it with target ranges. The tests share the gem rates and
 * Worth, which converts grants to gems, and work on _game together with the services of
 * ServiceLocator. Most simulations first set the player's statistics and turn persistence off,
 * then repeat matches or days, waiting on the game's clock where days matter. Totals are divided
 * by the simulated days or matches, so a changed loop count needs the same change in its divisor.
 */
namespace Studio.Game.Tests;

/// <summary>Simulates players to check the numbers in docs/balance.md.</summary>
public sealed partial class BalanceTest : IDisposable
{
    /// <summary>
    /// A pack of 80 gems for 99 pennies sets the rate, so a penny buys about 0.81 gems.
    /// </summary>
    private const double GemsPerPenny = 80 / 99.0;
    private const int GemsPerUndo = 17;
    private const int GemsPerReRoll = 13;

    /// <summary>
    /// The test framework creates a new instance of the class for each test, so each test starts
    /// with its own game.
    /// </summary>
    private readonly ShippedGame _game = new();

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// No match is played here: GetBotShouldWin alone decides the winner. The rewards of the match
    /// and of any new level are given at once, because the level and gems are compared with the
    /// targets at four milestones on the way.
    /// </summary>
    [Fact]
    public void Gems_and_levels_match_their_targets_over_1000_matches()
    {
        // A day, a week, a month and four months of a regular player.
        var expected = new Dictionary<int, (int Level, int Gems)> { [8] = (4, 130), [56] = (9, 240), [240] = (18, 600), [1000] = (37, 2000) };
        var tuning = _game.MatchTuning("classic");
        var stats = _game.Player.PlayerStats = new PlayerStatistics();
        for (int played = 1; played <= 1000; played++)
        {
            var match = new MatchGameState { MatchId = $"match-{played}", Mode = "classic", BotDifficultyEtid = tuning.BotDifficultyEtid };
            bool isWon = !match.GetBotShouldWin(out _);
            _game.Give(isWon ? tuning.WinRewards : tuning.LoseRewards);
            TakeLevelRewards();
            // Updated after the decision, so the bot decides on match 10 with the statistics of
            // nine matches.
            stats.GamesPlayed = stats.BotGamesPlayed = played;
            stats.BotGamesWon += isWon ? 1 : 0;
            if (expected.TryGetValue(played, out var have))
            {
                // After 56 matches, this accepts levels 8 to 10 and 216 to 264 gems.
                Assert.InRange(_game.Player.PlayerLevel, have.Level - 1, have.Level + 1);
                Assert.InRange(_game.Gems, have.Gems * 0.9, have.Gems * 1.1);
            }
        }

        Assert.InRange(stats.BotGamesWon, 540, 560);
    }

    /// <summary>
    /// Gives 200 players in turn a fresh season state and 120 days of matches, won with a chance of
    /// 55 percent. All of them use the same account, so the gems are the increase on it, divided by
    /// players and days.
    /// </summary>
    [Fact]
    public void A_regular_player_reaches_the_top_division_in_six_weeks_and_earns_half_a_gem_a_day()
    {
        const int players = 200;
        const int days = 120;
        const int matchesPerDay = 8;
        var seasons = new ZomperSeasonsManager();
        var random = new Random(1);
        var arrivals = new List<int>();
        int gems = _game.Gems;
        for (int player = 0; player < players; player++)
        {
            var state = _game.Player.ZomperSeasonsState = new();
            // Stays at the maximum for a player who never arrives. Such players sort last, so the
            // median remains meaningful.
            int arrival = int.MaxValue;
            for (int played = 1; played <= days * matchesPerDay; played++)
            {
                seasons.RecordMatchResult(_game.Player, random.NextDouble() < 0.55);
                // Keeps the first arrival even if the division changes later. Match 300 falls on
                // day 300 / 8 = 37, rounded down.
                arrival = state.CurrentDivision == 1 ? Math.Min(arrival, played / matchesPerDay) : arrival;
            }

            arrivals.Add(arrival);
        }

        // The median player has to arrive after five to seven weeks.
        Assert.InRange(arrivals.Order().ElementAt(players / 2), 35, 49);
        Assert.InRange((_game.Gems - gems) / (double)(players * days), 0.4, 0.6);
    }

    /// <summary>
    /// Plays 800 matches once and then draws from them at random for 16 weeks of leaderboards,
    /// which is much cheaper than playing each week's matches. The career reports the place on each
    /// board, and the tuning turns places into gems.
    /// </summary>
    [Fact]
    public async Task Daily_and_weekly_leaderboards_earn_about_two_gems_a_day()
    {
        // The luck of finishing first in a week only evens out over many weeks.
        const int weeks = 16;
        var random = new Random(1);
        ServiceLocator.SimulationManager.PersistenceEnabled = false;
        _game.Player.PlayerStats = new() { GamesPlayed = 16 };
        var matches = new List<(int Points, bool IsWon)>();
        while (matches.Count < 800)
        {
            var summary = await (await SensiblePlayer.StartMatch()).PlayMatch();
            matches.Add((summary.playerPerformance.TotalPointsWon, summary.outcome == MatchEndSummary.Outcome.Won));
        }

        await using var career = await DailyBoardCareer.Begin();
        var places = new Dictionary<EventType, List<int>> { [EventType.DailyTotalScore] = [], [EventType.DailyHighScore] = [], [EventType.DailyWins] = [] };
        for (int played = 0; played < weeks; played++)
        {
            foreach (var (type, place) in await career.PlayWeek(() => matches[random.Next(matches.Count)]))
            {
                places[type].Add(place);
            }
        }

        // Players see the two daily boards alternately.
        var tuning = DailyLeaderboardManager.Tuning;
        // Both daily boards go into one average, so this is the reward of a single board per day
        // and not the sum of two.
        double day = places[EventType.DailyTotalScore].Concat(places[EventType.DailyHighScore]).Average(place => CountGems(isWeekly: false, place));
        double week = places[EventType.DailyWins].Average(place => CountGems(isWeekly: true, place));
        Assert.InRange(day + (week / 7), 1.7, 2.6);
        Assert.All(places.Values, kind => Assert.InRange(kind.Average(), 6, 14));

        // Places count from zero here but from one in the reward table, hence the added 1. A place
        // without a reward is worth 0.
        int CountGems(bool isWeekly, int place) => tuning.FindReward(isWeekly, place + 1)?.Grants.Sum(Worth) ?? 0;
    }

    /// <summary>
    /// Runs 90 days of matches and other scoring actions, claims whatever is due at the end of each
    /// day and counts the gems. World rewards and albums are not played but added by calculation at
    /// the end.
    /// </summary>
    [Fact]
    public async Task Achievements_daily_tasks_albums_and_worlds_earn_about_11_gems_a_day_in_total()
    {
        const int days = 90;
        const int month = 30;
        const int share = 11;
        ServiceLocator.SimulationManager.PersistenceEnabled = false;
        _game.Player.PlayerStats = new() { GamesPlayed = 16 };
        ServiceLocator.Time.Synchronize($"{(long)GameTime.Now.ToUnixTime()}000000000");
        var achievements = ServiceLocator.Achievements;
        achievements.Init();
        int goals = 0;
        int tasks = 0;
        int chests = 0;
        int gems = 0;
        int gemsOfMonth = 0;
        for (int day = 0; day < days; day++)
        {
            // The new day is announced before the update and before the first match, so that the
            // day's scores count for the day's achievements.
            achievements.SetNewDay(true);
            await achievements.DoUpdate();
            for (int match = 0; match < 8; match++)
            {
                await (await SensiblePlayer.StartMatch()).PlayMatch();
                // Matches played here bring no league points by themselves, so 30 points are
                // scored for each one.
                await achievements.TryScore(
                    AchievementScoreActionType.LeagueAchievementScoreAction, [new(AchievementScoreRequirementType.LeaguePointsAchievementScoreRequirement, 30)], 1);
            }

            // The day's chests, and the daily word.
            foreach (var filled in new[] { AchievementScoreActionType.OpenScoreChestWood, AchievementScoreActionType.OpenScoreChestSilver })
            {
                await achievements.TryScore(filled, null, 1);
                await achievements.TryScore(filled, null, 1);
            }

            await achievements.TryScore(AchievementScoreActionType.OpenScoreChestGold, null, 1);
            // The attempts used cycle through 3, 4 and 5.
            await achievements.TryScore(AchievementScoreActionType.CompleteWordOfTheDay, [new(AchievementScoreRequirementType.AttemptsUsed, 3 + day % 3)], 1);
            foreach (var template in achievements.GetAllActiveAchievements())
            {
                // An achievement can have several tiers due at once, so this claims until nothing
                // is returned. Goals and tasks are counted per claimed tier.
                while (await achievements.ClaimAchievementTierRewards(template) is { } given)
                {
                    goals += template.Components.Achievement.IsDailyGoal ? 1 : 0;
                    tasks += template.Components.Achievement.IsDailyTask ? 1 : 0;
                    gems += CountGems(given);
                }
            }

            // Claimed after the single tasks of the day. An empty list means that the group's
            // chest was not earned.
            var chest = (await ClaimAchievementGroupRewardCommand.Create(KnownETs.DailyTaskAchievementGroup).Enqueue()).Given;
            chests += chest.Count > 0 ? 1 : 0;
            gems += CountGems(chest);
            // Follows the total through day 29 and then keeps it, which leaves the gems of the
            // first 30 days.
            gemsOfMonth = day < month ? gems : gemsOfMonth;

            _game.Wait(TimeSpan.FromDays(1));
        }

        // One point for each simulated day shows that no change of day was missed or counted
        // twice.
        Assert.Equal(days, AchievementsManager.Of(_game.Player.GetEntityTemplateByNameThisIsExpensive("e_achievement_days")!).Score);
        Assert.InRange(goals / (double)days, 1.4, 2);
        Assert.InRange(tasks / (double)days, 2.4, 3);
        Assert.InRange(chests / (double)days, 0.9, 0.98);

        // A world takes three weeks. The first steps of all achievements fall into the first month.
        double shareOfMonth = (gemsOfMonth + CountGems(DecorationWorlds.Sequence[0].CompletionRewards)) / (double)month + GetAlbumGemsADay();
        // Over all 90 days, the rewards of the whole world sequence count, and 8.8 to 13.2 gems a
        // day are accepted. The first month includes only the first world and has to reach 11 to
        // 14.3.
        Assert.InRange((gems + DecorationWorlds.Sequence.Sum(world => CountGems(world.CompletionRewards))) / (double)days + GetAlbumGemsADay(), share * 0.8, share * 1.2);
        Assert.InRange(shareOfMonth, share, share * 1.3);

        static int CountGems(IEnumerable<Grant> given) => given.Where(grant => grant.GrantSubjectId == KnownETs.Gems).Sum(grant => grant.GrantAmount);
    }

    /// <summary>
    /// Plays the first ten matches of 20 new players. Each seed gets its own game, so the
    /// statistics start afresh, and the first match is the practice match.
    /// </summary>
    [Fact]
    public async Task A_new_player_wins_a_little_more_than_half_of_the_first_ten_matches()
    {
        int wins = 0;
        int turns = 0;
        for (int seed = 0; seed < 20; seed++)
        {
            using var game = new ShippedGame(seed: seed);
            ServiceLocator.SimulationManager.PersistenceEnabled = false;
            for (int match = 0; match < 10; match++)
            {
                var player = match == 0 ? await SensiblePlayer.StartMatch(LocalMatchType.Practice, "ftue") : await SensiblePlayer.StartMatch();
                wins += (await player.PlayMatch()).outcome == MatchEndSummary.Outcome.Won ? 1 : 0;
                turns += player.Handler.GameState.GetNumTurnsForPlayer(game.Player.Id);
            }
        }

        // Wins are averaged per player, so 5.2 to 6.8 out of ten, but turns per match, over 20 *
        // 10 = 200 matches.
        Assert.InRange(wins / 20.0, 5.2, 6.8);
        Assert.InRange(turns / 200.0, 7.5, 10);
    }

    /// <summary>
    /// Two buy-ins of 50 make 100, of which the reward is 90.
    /// </summary>
    [Fact]
    public void The_reward_of_a_gem_table_is_90_percent_of_both_buy_ins()
    {
        var tables = _game.Player.Tuning.AvailableTableStakes.Select(etid => _game.Player.GetEntityTemplateById(etid)!.Components.TableStakes).ToList();
        Assert.Equal([20, 50, 200], tables.Select(table => table.BuyIn));
        Assert.All(tables, table => Assert.Equal(table.BuyIn * 2 * 0.9, table.RewardAmount));
    }

    /// <summary>
    /// Selects the purchases that contain undos and divides the worth of their contents by the gems
    /// that the same money would buy. A bundle for 99 pennies compares with 80 gems, so it has to
    /// contain 120 to 240 gems' worth.
    /// </summary>
    [Fact]
    public void Every_bundle_is_worth_one_and_a_half_to_three_times_its_price()
    {
        var bundles = _game.Player.GetEntityTemplatesByTag(EntityTag.Iap, includeAbstract: false)
            .Where(et => et.Components.Iap.Grants.Any(grant => grant.GrantSubjectId == KnownETs.ResourceUndoPowerUp))
            .ToDictionary(ET.GetName, et => et.Components.Iap.Grants.Sum(Worth) / (et.Components.Iap.MsrpPennies * GemsPerPenny));

        // Without this, an empty selection would pass the range check below unnoticed.
        Assert.NotEmpty(bundles);
        Assert.DoesNotContain(bundles, bundle => bundle.Value is < 1.5 or > 3);
        // The advertised multiplier may not exceed the calculated value. The lookup throws for a
        // catalog item that is not among the selected bundles.
        Assert.DoesNotContain(
            _game.Player.GetEntityTemplateByNameThisIsExpensive("e_shop_catalog_bundles")!.Components.ShopCatalog.Contents,
            item => item.ValueMultiplier > bundles[ET.GetName(item.IapEntityTemplateId)]);
    }

    /// <summary>
    /// Goes through the packs in catalog order and compares each with the one before, so the order
    /// of the catalog is part of what is checked.
    /// </summary>
    [Fact]
    public void Larger_gem_packs_are_better_value_and_contain_the_advertised_bonus()
    {
        double last = 0;
        foreach (var item in _game.Player.GetEntityTemplateById(KnownETs.PremiumCurrencyCatalog)!.Components.ShopCatalog.Contents)
        {
            var pack = ET.Get(item.IapEntityTemplateId)!.Components.Iap;
            // A rate of 1 equals 80 gems for 99 pennies. Single fails if a pack grants more than
            // one thing.
            double rate = pack.Grants.Single().GrantAmount / (double)pack.MsrpPennies / GemsPerPenny;
            Assert.True(rate > last, $"{item.ItemId} is dearer than the pack before it");
            // The bonus is the percentage above a rate of 1, give or take one point: 200 gems for
            // 199 pennies is a rate of 1.244, so the bonus must lie between 23.4 and 25.4. Below a
            // rate of 1.1, a pack may also show no bonus.
            Assert.InRange(item.BonusPercentage, rate < 1.1 ? 0 : rate * 100 - 101, rate * 100 - 99);
            last = rate;
        }
    }

    /// <summary>
    /// Opens the chest 5000 times through the grant service and compares the average worth with the
    /// price. It has to be 10 to 22 percent higher.
    /// </summary>
    [Fact]
    public void The_paid_chest_in_the_shop_is_worth_slightly_more_than_its_price()
    {
        var chest = ET.Get(KnownETs.FeatureTurnsProgressChest)!.Components.TurnProgressChest.ShopPaidChest;
        double average = Enumerable.Range(0, 5000).Average(
            _ => ServiceLocator.Grants.ProcessGrants(chest.Grants, _game.Player, GameTime.Now, new GrantContext(GrantContextType.ShopChest)).AllGrants.Sum(Worth));
        Assert.InRange(average / chest.ShopCost, 1.1, 1.22);
    }

    /// <summary>
    /// Reads the rules for coin requests from the service data and calculates the daily worth of
    /// the gifts, without running any requests.
    /// </summary>
    [Fact]
    public void Gifts_from_teammates_are_worth_two_to_four_gems_a_day()
    {
        var rules = Json.ReadObject(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "ServiceData", "teams.json")))!
            .SafeGetDict("requests")!.SafeGetDict(TeamMemberRequest.RequestTypeCoins)!;
        List<Grant> gifts = [];
        // The rules are written back to text because the parser takes JSON text. Its result is
        // asserted, as a failed parse could leave the list incomplete.
        Assert.True(ParseUtils.ParseGrantList(Json.Write(rules.SafeGetDict("forAsker")!), gifts));

        // Multiplies one gift by the helpers per request and the requests per period, then by the
        // periods in a day. A period of 43200 seconds would count twice.
        double perDay = gifts.Sum(Worth) * rules.SafeGetInt("maxHelpers") * rules.SafeGetInt("askLimit") * 86400.0 / rules.SafeGetInt("askSeconds");

        Assert.InRange(perDay, 2, 4);
    }

    /// <summary>
    /// Claims cards and a gift every twelve hours for 1500 days, 3000 times in all, and divides
    /// their worth by the days. The steps of the ladder are checked separately, by their average
    /// worth.
    /// </summary>
    [Fact]
    public async Task Daily_cards_and_free_gifts_are_worth_about_six_gems_a_day()
    {
        ServiceLocator.SimulationManager.PersistenceEnabled = false;
        const int days = 1500;
        int worth = 0;
        for (int look = 0; look < 2 * days; look++)
        {
            // Twice a day, at noon and at midnight, claim one set of cards and one gift.
            foreach (int bonus in new[] { KnownETs.DailyBonusCards, KnownETs.DailyBonusRvLadder })
            {
                // The state is updated before each claim, so that the claim sees the time that has
                // passed since the last one.
                await UpdateDailyBonusStateCommand.Create(bonus).Enqueue();
                worth += (await ClaimDailyBonusCommand.Create(bonus, null, DailyBonusRvLadder.FreeIndex).Enqueue()).Given.Sum(Worth);
            }

            _game.Wait(TimeSpan.FromHours(12));
        }

        Assert.InRange(worth / (double)days, 5.5, 6.9);
        var steps = ET.Get(KnownETs.DailyBonusRvLadder)!.Components.DailyBonus.RvLadder.RvRewardLadder;
        Assert.InRange(steps.Average(Worth), 5, 7);
    }

    /// <summary>
    /// Converts a grant to gems: three undos are 51 and two rerolls 26. Other resources count as 0,
    /// so totals built on this leave them out. A changed rate shifts the results of all tests that
    /// use it.
    /// </summary>
    private static int Worth(Grant grant) => grant.GrantSubjectId switch
    {
        KnownETs.Gems => grant.GrantAmount,
        KnownETs.ResourceUndoPowerUp => grant.GrantAmount * GemsPerUndo,
        KnownETs.ResourceReRollPowerUp => grant.GrantAmount * GemsPerReRoll,
        _ => 0,
    };

    /// <summary>
    /// Copies the unseen grants before clearing the list, as they would be lost otherwise. Giving
    /// comes last, so grants that it adds to the list stay there for the next call.
    /// </summary>
    private void TakeLevelRewards()
    {
        if (_game.Player.LevelState.TryGetValue(KnownETs.FeaturePlayerLevel, out var state))
        {
            Grant[] rewards = [.. state.UnseenGrants];
            state.UnseenGrants.Clear();
            _game.Give(rewards);
        }
    }
}
