/*
 * Checks how ServiceLocator.Grants applies grants of various types to a player and what it reports
 * back. Tests build Grant messages, pass them to ProcessGrants as a list or to ProcessGrant
 * singly, and compare the player's state with the result. In that result AllGrants holds what was
 * really granted, FlattenedResourceGrants the resource grants summed per resource, and OtherGrants
 * the remaining ones. Grants with unmet requirements or unusable settings are left out of it, and
 * loot is replaced by what it rolled.
 */
using static Studio.Game.Tests.PlayerGame;

namespace Studio.Game.Tests;

public class GrantManagerTest
{
    private static readonly GrantContext _context = new(GrantContextType.Admin);

    [Fact]
    public void A_list_of_grants_skips_those_with_unmet_requirements_and_sums_resources()
    {
        using var game = new PlayerGame();
        var counter = new Grant { GrantType = GrantType.CounterGrant, GrantSubject = "c", GrantAmount = 3 };
        var refused = Grant(Coins, 1000);
        refused.Requirements.Add(Is(false));

        var result = ServiceLocator.Grants.ProcessGrants(
            [Grant(Coins, 5), counter, refused, Grant(Coins, 7), Grant(Swaps, 2)], game.Player, game.Now, _context);

        // The player starts with 100 coins, so 5 + 7 gives 112; the refused 1000 would have been
        // obvious.
        Assert.Equal((112, 2, 3), (game.Have(Coins), game.Have(Swaps), game.Player.GetCounterValue("c")));
        Assert.Equal(4, result.AllGrants.Count);
        // The two coin grants merge into one of 12. Messages are compared by value, so newly built
        // grants can serve as the expected ones.
        Assert.Equal([Grant(Coins, 12), Grant(Swaps, 2)], result.FlattenedResourceGrants);
        Assert.Equal([counter], result.OtherGrants);
    }

    [Fact]
    public void Each_grant_is_reported_to_analytics_separately()
    {
        using var game = new PlayerGame();
        ServiceLocator.Grants.ProcessGrants(
            [Grant(Coins, 5), Grant(Coins, -7)], game.Player, game.Now, new(GrantContextType.Admin, new() { [StatsProp.details] = "x" }));
        // Two reports appear although both grants concern coins. The quantity is the absolute
        // amount, so -7 is reported as 7, and the properties of the context are attached to both.
        Assert.Equal([(5, "x"), (7, "x")], game.Counted.Select(c => ((int)c.Props[StatsProp.quantity]!, (string)c.Props[StatsProp.details]!)));
    }

    /// <summary>
    /// Guards against a list that changes while it is processed. The rewards passed in are the
    /// player's own UnseenGrants, and a level-up adds its reward to that same collection.
    /// </summary>
    [Fact]
    public void Each_reward_is_granted_once_when_one_of_them_raises_the_level()
    {
        using var game = new PlayerGame();
        // Reaches level 2, whose reward is then cleared so that the list holds only the three
        // grants below.
        game.Give(Xp, 100);
        var unseen = game.Player.LevelState[LevelManager.PlayerLevelConfig].UnseenGrants;
        unseen.Clear();
        // The 200 experience comes first, so level 3 is reached while the two swap grants are
        // still waiting.
        unseen.Add([Grant(Xp, 200), Grant(Swaps, 1), Grant(Swaps, 2)]);

        var result = ServiceLocator.Grants.ProcessGrants(unseen, game.Player, game.Now, _context);

        // Three grants are reported, without the new level's own reward, and swaps are 1 + 2 = 3,
        // so nothing was skipped or repeated.
        Assert.Equal((3, 3, 3), (result.AllGrants.Count, game.Have(Swaps), game.Player.PlayerLevel));
    }

    /// <summary>
    /// An end date in the past counts as no time remaining: -30 gives 60 minutes from now, not 30.
    /// With 120 minutes left the new 60 are added to make 180, and a missing date behaves like an
    /// expired one.
    /// </summary>
    [Theory]
    [InlineData(-30, 60)]
    [InlineData(120, 180)]
    [InlineData(null, 60)]
    public void New_ad_free_time_is_added_to_the_time_remaining(int? adFreeMinutes, int endsAfterMinutes)
    {
        using var game = new PlayerGame();
        game.Player.AdFreeDate = adFreeMinutes is { } minutes
            ? Google.Protobuf.WellKnownTypes.Timestamp.FromDateTime(Start.AddMinutes(minutes))
            : null;

        var grant = new Grant { GrantType = GrantType.ExtendAdFreeGrant, GrantAmount = 60 };
        ServiceLocator.Grants.ProcessGrant(grant, game.Player, game.Now, null, _context);

        Assert.Equal(Start.AddMinutes(endsAfterMinutes), game.Player.AdFreeDate!.ToDateTime());
    }

    [Fact]
    public void A_random_grant_accepts_swapped_bounds_and_reports_the_granted_amount()
    {
        using var game = new PlayerGame();
        var grant = new Grant { GrantType = GrantType.RandomResourceGrant, GrantSubjectId = Xp, MinAmount = 10, MaxAmount = 5 };

        // 200 draws make it practically certain that all six amounts turn up, provided they are
        // about equally likely.
        var result = ServiceLocator.Grants.ProcessGrants([.. Enumerable.Repeat(grant, 200)], game.Player, game.Now, _context);

        // Both bounds are included, and the result holds the drawn amounts, not the grant that was
        // passed in.
        Assert.Equal([5, 6, 7, 8, 9, 10], result.AllGrants.Select(g => g.GrantAmount).Distinct().Order());
        // Experience starts at 0, so the sum of the reported draws must equal what the player now
        // has.
        Assert.Equal(result.FlattenedResourceGrants.Single().GrantAmount, game.Have(Xp));
    }

    /// <summary>
    /// Runs the same table through both loot types and expects identical results.
    /// </summary>
    [Theory]
    [InlineData(GrantType.LootTableGrant)]
    [InlineData(GrantType.LootGrant)]
    public void Loot_grants_are_replaced_by_the_results_of_their_rolls(GrantType type)
    {
        var table = new LootTableComponent
        {
            Rolls =
            {
                new LootTableRoll
                {
                    RollCount = 1,
                    RollType = LootTableRollType.All,
                    Outcomes = { new LootTableOutcome { Grants = { new Grant { GrantType = GrantType.CounterGrant, GrantSubject = "c", GrantAmount = 1 }, Grant(Swaps, 2) } } },
                },
            },
        };
        using var game = new PlayerGame(("e_loot", new() { EntityTemplateId = 5, Components = new() { LootTable = table } }));
        // Refers to the table by template id and also carries it inline, so one helper serves both
        // grant types. The amount is the number of times the table is rolled.
        Grant Loot(int amount) => new() { GrantType = type, GrantSubjectId = 5, GrantAmount = amount, Loot = table };

        var result = ServiceLocator.Grants.ProcessGrants([Loot(3), Loot(0)], game.Player, game.Now, _context);

        // Three rolls give 2 swaps and 1 count each, so 6 and 3; the loot with amount 0 adds
        // nothing.
        Assert.Equal((6, 3), (game.Have(Swaps), game.Player.GetCounterValue("c")));
        Assert.Equal([Grant(Swaps, 6)], result.FlattenedResourceGrants);
        // Swap grants are summed, but the three counter grants stay separate. The loot grants
        // themselves are absent from both lists.
        Assert.Equal(3, result.OtherGrants.Count);
    }

    /// <summary>
    /// Follows a chain of effects: the loot yields a tile part, a single part completes the tile,
    /// and the finished tile raises the collection level.
    /// </summary>
    [Fact]
    public void Loot_can_complete_a_tile()
    {
        var part = new Grant { GrantType = GrantType.TilePartGrant, GrantSubjectId = 6, GrantAmount = 1 };
        var loot = new LootTableComponent
        {
            Rolls = { new LootTableRoll { RollCount = 1, RollType = LootTableRollType.All, Outcomes = { new LootTableOutcome { Grants = { part } } } } },
        };
        // The increase of 2 comes from the tuning template, and the collection level must exist as
        // a resource to be able to receive it.
        using var game = new PlayerGame(
            ("e_collection", Resource(KnownETs.ResourceCollectionLevel, max: 100)),
            ("e_tile", new() { EntityTemplateId = 6, Components = new() { TileStyle = new() { NumTileParts = 1 } } }),
            ("e_levels", new()
            {
                EntityTemplateId = KnownETs.CollectionLevelTuning,
                Components = new() { CollectionLevelTuning = new() { CollectionLevelIncreases = { 2 } } },
            }));

        var grant = new Grant { GrantType = GrantType.LootGrant, GrantAmount = 1, Loot = loot };
        ServiceLocator.Grants.ProcessGrant(grant, game.Player, game.Now, null, _context);

        Assert.Equal(2, game.Have(KnownETs.ResourceCollectionLevel));
    }

    [Theory]
    [InlineData(GrantType.ExpiringResourceGrant, "tried to grant expiring resource with non-positive expiration timer")]
    [InlineData(GrantType.DiscountedResourceGrant, "tried to grant discount resource with non-positive expiration timer")]
    public void Expiring_grants_without_a_duration_are_refused(GrantType type, string message)
    {
        using var game = new PlayerGame();
        var grant = new Grant { GrantType = type, GrantSubjectId = Swaps, GrantAmount = 1 };
        // ExpiringSeconds is still 0 here, so the grant is logged, skipped and missing from the
        // result.
        Assert.Empty(ServiceLocator.Grants.ProcessGrants([grant], game.Player, game.Now, _context).AllGrants);
        Assert.Contains(game.Log, l => l.EndsWith(message));

        // The same grant is accepted once it has a duration, which shows that the duration was the
        // only obstacle.
        grant.ExpiringSeconds = 5;
        Assert.Single(ServiceLocator.Grants.ProcessGrants([grant], game.Player, game.Now, _context).AllGrants);
    }

    /// <summary>
    /// Has no assertion: it passes if nothing throws. Types are taken from the enum, so a newly
    /// added one is covered without a change here.
    /// </summary>
    [Fact]
    public void Every_grant_type_can_be_processed_when_its_feature_is_missing()
    {
        using var game = new PlayerGame();
        foreach (var type in Enum.GetValues<GrantType>())
        {
            var grant = new Grant { GrantType = type, GrantSubjectId = Coins, GrantAmount = 1, ExpiringSeconds = 1 };
            ServiceLocator.Grants.ProcessGrant(grant, game.Player, game.Now, null, _context);
        }
    }

    [Fact]
    public void A_league_booster_is_reported_as_granted_only_if_it_starts()
    {
        var booster = new EntityTemplate
        {
            EntityTemplateId = KnownETs.FeatureLeaguesBooster,
            Components = new()
            {
                Feature = new(),
                LeagueBooster = new() { Tiers = { new LeagueBooster { MultiplierPercent = 10 }, new LeagueBooster { MultiplierPercent = 25 } } },
            },
        };
        using var game = new PlayerGame(("e_booster", booster));
        var grant = new Grant { GrantType = GrantType.LeagueBoosterGrant, GrantAmount = 2, ExpiringSeconds = 3600 };

        // The amount picks a tier counted from 1: 2 means the second tier, with 25 percent, while
        // 3 lies beyond the two tiers. The second grant is a copy, so changing its amount leaves
        // the first intact.
        var result = ServiceLocator.Grants.ProcessGrants([grant, new Grant(grant) { GrantAmount = 3 }], game.Player, game.Now, _context);

        Assert.Equal([grant], result.AllGrants);
        // The grant that didn't start also left the running booster untouched.
        Assert.Equal((25, Start.AddHours(1)), (game.Player.LeagueBooster.MultiplierPercent, game.Player.LeagueBooster.Expiration.ToDateTime()));
    }
}
