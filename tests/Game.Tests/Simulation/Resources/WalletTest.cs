/*
 * Checks how a player's resource amounts are read, limited, granted, spent and discounted, and
 * what follows from a gain in collection levels. A test builds a PlayerGame, adding its own
 * templates where the built-in ones don't fit, then changes amounts through game.Give or the
 * player's own methods. Results are read back with Have, from the stored wallets, and from the
 * events, log lines and analytics that the game has collected. TakeEvents also empties the
 * collected events, so a test can call it to drop those of its setup.
 */
using static Studio.Game.Tests.PlayerGame;

namespace Studio.Game.Tests;

public class WalletTest
{
    private static readonly GrantContext _context = new(GrantContextType.Admin);

    [Fact]
    public void An_unset_resource_has_the_first_initial_value_whose_requirements_are_met()
    {
        var tickets = Resource(5, max: 50);
        // The first entry is refused and the last has no requirements, so 7 wins by order: it
        // comes before 8 although both would qualify.
        tickets.Components.Resource.InitialValues.Add(
            [new() { Value = 9, Requirements = { Is(false) } }, new() { Value = 7, Requirements = { Is(true) } }, new() { Value = 8 }]);
        using var game = new PlayerGame(("e_tickets", tickets));

        Assert.Equal(7, game.Have(5));
        // Reading an initial value doesn't store it in the wallet.
        Assert.Empty(game.Player.Wallet);

        // A stored 0 counts as set, so filling in the initial values leaves Coins at 0 and adds
        // only the missing resource 5.
        game.Player.Wallet[Coins] = 0;
        game.Player.AssertAllResourceInitialValues();
        Assert.Equal((0, 7), (game.Player.Wallet[Coins], game.Player.Wallet[5]));
    }

    /// <summary>
    /// The resource starts at 5, and change is the applied difference, not the requested one: 12 is
    /// cut to 10, which gives 5. In the third row the minimum 5 exceeds the maximum 3, and the
    /// minimum wins. The last two rows show that an event is sent even when the amount stays the
    /// same.
    /// </summary>
    [Theory]
    [InlineData(0, 10, 12, 10, 5)]
    [InlineData(0, 10, -3, 0, -5)]
    [InlineData(5, 3, 4, 5, 0)]
    [InlineData(0, 10, 5, 5, 0)]
    public void A_resource_amount_is_clamped_to_its_limits(int min, int max, int value, int stored, int change)
    {
        var tickets = Resource(5, max, initial: 5);
        tickets.Components.Resource.MinValue = min;
        using var game = new PlayerGame(("e_tickets", tickets));

        Assert.Equal(stored, game.Player.SetResourceValue(tickets, value, game.Now, _context));

        Assert.Equal(stored, game.Have(5));
        var changed = Assert.Single(game.TakeEvents());
        Assert.Equal(("5", "5", change), (changed.Subject, changed.ResourceChanged.ResourceChanged, changed.ResourceChanged.AmountChanged));
    }

    [Fact]
    public void A_grant_that_would_overflow_sets_the_resource_to_its_maximum()
    {
        using var game = new PlayerGame();
        game.Give(Xp, int.MaxValue);
        // The true sum doesn't fit in an int; unchecked addition would wrap around to a negative
        // amount.
        game.Give(Xp, int.MaxValue);
        Assert.Equal(int.MaxValue, game.Have(Xp));
    }

    [Fact]
    public void Spending_takes_the_units_that_expire_soonest_first()
    {
        using var game = new PlayerGame();
        // 10 lasting units, 2 that expire after an hour and 1 that expires after a minute make 13.
        game.Give(Swaps, 10);
        game.Player.GrantExpiringResource(Swaps, 2, game.Now, 3600, _context);
        game.Player.GrantExpiringResource(Swaps, 1, game.Now, 60, _context);
        game.TakeEvents();
        Assert.Equal(13, game.Have(Swaps));
        Assert.Equal(3, game.Player.GetExpiringResourceValue(Swaps, game.Now, out var first, out var last));
        Assert.Equal((Start.AddSeconds(60), Start.AddSeconds(3600)), (first, last));

        // Takes the unit with 60 seconds left, so the earliest remaining expiry moves to 3600.
        Assert.Equal(12, game.Give(Swaps, -1));
        game.Player.GetExpiringResourceValue(Swaps, game.Now, out first, out _);
        Assert.Equal(Start.AddSeconds(3600), first);

        // Takes the 2 expiring units first and the other 2 from the lasting 10, which leaves 8.
        Assert.Equal(8, game.Give(Swaps, -4));
        // Events report only the change in lasting units: the first spend touched none, the second
        // took 2.
        Assert.Equal([0, -2], game.TakeEvents().Select(e => e.ResourceChanged.AmountChanged));
    }

    [Fact]
    public void Expired_units_stop_counting_at_once_and_are_removed_with_the_next_grant()
    {
        using var game = new PlayerGame();
        game.Player.GrantExpiringResource(Swaps, 3, game.Now, 60, _context);

        game.Wait(TimeSpan.FromSeconds(59));
        Assert.Equal(3, game.Have(Swaps));
        // The expiry moment itself no longer counts: the units are valid at 59 seconds and gone at
        // 60.
        game.Wait(TimeSpan.FromSeconds(1));
        Assert.Equal(0, game.Have(Swaps));
        // One entry is kept per unit, so a grant of 3 leaves three entries, which stay stored
        // after they expire.
        Assert.Equal(3, game.Player.ExpiringWallet[Swaps].Expirations.Count);

        // Granting a different resource is enough to clear out the expired entries.
        game.Give(Coins, 1);
        Assert.Empty(game.Player.ExpiringWallet[Swaps].Expirations);
    }

    [Fact]
    public void Discounts_apply_one_after_another_starting_with_the_highest()
    {
        using var game = new PlayerGame();
        void Grant(int percentage, int seconds) => game.Player.GrantResourceDiscount(Swaps, percentage, game.Now, seconds, _context);
        Grant(30, 600);
        Grant(50, 3600);
        Grant(20, 100);

        // Durations are queued from highest to lowest percentage, whatever the order of the
        // grants: 50 ends at 3600, 30 at 3600 + 600 = 4200, and 20 at 4200 + 100 = 4300.
        Assert.Equal(
            [(50, 3600), (30, 4200), (20, 4300)],
            game.Player.GetResourceDiscounts(Swaps).Select(d => (d.DiscountPercentage, (int)(d.ExpiresAt.ToDateTime() - Start).TotalSeconds)));
        Assert.Equal(50, game.Player.GetResourceDiscount(Swaps));

        // The 50 percent discount ends exactly now, so the next one in the queue applies.
        game.Wait(TimeSpan.FromSeconds(3600));
        Assert.Equal(30, game.Player.GetResourceDiscount(Swaps));
        Assert.Equal(0, game.Player.GetResourceDiscount(Coins));
        // Adding a discount also drops the expired 50 from the stored list.
        Grant(10, 60);
        Assert.Equal([30, 20, 10], game.Player.DiscountedResources.Select(d => d.DiscountPercentage));
    }

    [Fact]
    public void A_template_that_is_not_a_resource_is_logged_and_counts_as_zero()
    {
        using var game = new PlayerGame();
        Assert.Equal(0, game.Give(KnownETs.GlobalTuningEtid, 5));
        Assert.Equal(0, game.Player.GetResourceMaxValue(KnownETs.GlobalTuningEtid));
        // One line comes from the grant and one from the maximum lookup; neither throws.
        Assert.Equal(2, game.Log.Count(l => l.EndsWith($"{KnownETs.GlobalTuningEtid} wasn't a resource")));
        Assert.Empty(game.TakeEvents());
    }

    [Fact]
    public void Gaining_several_collection_levels_unlocks_the_reward_of_each()
    {
        using var game = new PlayerGame(("e_collection", Resource(KnownETs.ResourceCollectionLevel, max: 100)));
        var levels = ServiceLocator.CollectionLevelManager;
        // Level 1 gets no unlock on purpose, to show that it is reported with the reward "none"
        // and isn't listed as uncollected.
        levels.CollectionLevelUnlocksByLevel[2] = new() { Grant = Grant(Coins, 5), ChestType = "wood" };
        levels.CollectionLevelUnlocksByLevel[3] = new() { Grant = Grant(Coins, 7), TileSetUnlockEtid = 1 };

        game.Give(KnownETs.ResourceCollectionLevel, 3);

        Assert.Equal([2, 3], game.Player.CollectionLevelThresholdsUncollected.Keys);
        // The player starts with 100 coins and receives the 7 of level 3. The 5 that belong to the
        // chest of level 2 are not paid by this call.
        Assert.Equal(107, game.Have(Coins));
        Assert.Equal(
            ["none", "chest_wood", "tiles"],
            game.Counted.Where(c => c.Action == StatsAction.collection_level_increase).Select(c => c.Props[StatsProp.reward]));
    }

    [Fact]
    public void Collecting_the_last_part_of_a_tile_unlocks_it_once()
    {
        var tile = new EntityTemplate { EntityTemplateId = 6, Components = new() { TileStyle = new() { NumTileParts = 3 } } };
        using var game = new PlayerGame(("e_collection", Resource(KnownETs.ResourceCollectionLevel, max: 100)), ("e_tile", tile));
        // The third argument, 2, is how far the collection level rises when the tile is completed.
        void Grant(int parts) => game.Player.GrantTilePart(6, parts, 2, game.Now, new GrantContext(GrantContextType.TilePartGrant));

        Grant(2);
        Assert.Empty(game.Player.CosmeticsState.TileStates);
        Grant(1);
        // A marker value: if the extra part below unlocked the tile anew, the level would not stay
        // at 4.
        game.Player.CosmeticsState.TileStates[6].Level = 4;
        Grant(1);

        Assert.Equal(4, game.Player.CosmeticsState.TileStates[6].Level);
        // 2 rather than 4, because the part granted after completion doesn't raise the collection
        // level again.
        Assert.Equal(2, game.Have(KnownETs.ResourceCollectionLevel));
    }
}
