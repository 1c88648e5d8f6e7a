/*
 * Tests the rules of prize wheels and scratch cards without any screen. Begin starts a game whose
 * wheel is the one the test describes, and it must run before Player or Spin is used. Spin sends
 * the command and returns the amount that was granted. Wedges differ in their amounts of coins, so
 * an amount also identifies the wedge it came from.
 */
using static Studio.Game.Tests.PlayerGame;

namespace Studio.Game.Tests;

/// <summary>Which prizes a wheel has, where it stops, and what is granted.</summary>
public sealed class PrizeWheelRulesTest : IDisposable
{
    private const int Wheel = 601;

    private PlayerGame? _game;

    private Player Player => _game!.Player;

    /// <summary>
    /// The test of the random numbers starts no game, so there may be nothing to dispose of.
    /// </summary>
    public void Dispose() => _game?.Dispose();

    /// <summary>Brackets, boards and wheels are stored as seeds, so another sequence would change what players have already seen.</summary>
    [Fact]
    public void A_seed_always_produces_the_same_random_numbers()
    {
        var random = new Random(0);
        Assert.Equal([72, 81, 76, 55, 20, 55, 90, 44, 97, 27], Enumerable.Range(0, 10).Select(_ => random.Next(100)));
        // A negative seed counts as its absolute value. The smallest integer has none that fits,
        // and counts as the largest integer instead.
        Assert.Equal(new Random(5).Next(), new Random(-5).Next());
        Assert.Equal(new Random(int.MaxValue).NextDouble(), new Random(int.MinValue).NextDouble());
    }

    [Fact]
    public void A_random_wheel_stays_the_same_and_respects_the_limits_of_its_tables()
    {
        var few = new PrizeWheelTable { MinPicks = 2, MaxPicks = 3, Items = { Enumerable.Range(1, 6).Select(i => Wedge(i)) } };
        var many = new PrizeWheelTable { Items = { Enumerable.Range(11, 10).Select(i => Wedge(i)) } };
        // This wedge, worth 14, is locked like the next one, worth 15. As the prize of the first
        // spin it must be on the wheel all the same, while 15 must stay away.
        many.Items[3].FirstSpinReward = true;
        many.Items[3].Requirements.Add(Is(false));
        many.Items[4].Requirements.Add(Is(false));
        Begin(new() { Picks = 8, Tables = { few, many } });

        int[] Amounts() => [.. ET.Get(Wheel)!.Components.PrizeWheel.GetPrizeWheelItems(Player, _game!.Now).Select(wedge => wedge.Grant.GrantAmount)];
        int[] amounts = Amounts();

        Assert.Equal(amounts, Amounts());
        Assert.Equal(8, amounts.Distinct().Count());
        // Amounts below ten come from the first table, which has limits. The second has none and
        // fills the wheel up to eight.
        Assert.InRange(amounts.Count(amount => amount < 10), 2, 3);
        Assert.Contains(14, amounts);
        Assert.DoesNotContain(15, amounts);
    }

    [Fact]
    public void An_ordered_wheel_takes_the_first_items_of_each_table_and_leaves_out_locked_ones()
    {
        PrizeWheelTable Table(int first) => new() { Items = { Enumerable.Range(first, 5).Select(i => Wedge(i)) } };
        var wheel = new PrizeWheelComponent { Picks = 3, PickAllInOrder = true, Tables = { Table(1), Table(11) } };
        wheel.Tables[0].Items[1].Requirements.Add(Is(false));
        Begin(wheel);

        // Three picks are taken from each table before locked items are dropped. The first table
        // therefore gives 1 and 3, and 4 doesn't move up to replace the locked 2.
        Assert.Equal([1, 3, 11, 12, 13], wheel.GetPrizeWheelItems(Player, _game!.Now).Select(wedge => wedge.Grant.GrantAmount));
    }

    /// <summary>
    /// If the chances add up to less than one, the wedges with zero share the rest: 0.5 is split
    /// into 0.25 each. Without such a wedge the first one gets it, so 0.2 becomes 0.7. If the sum
    /// is above one, each chance is divided by it, and zero stays zero.
    /// </summary>
    [Theory]
    [InlineData(new[] { 0.5f, 0, 0 }, new[] { 0.5, 0.25, 0.25 })]
    [InlineData(new[] { 0.2f, 0.3f }, new[] { 0.7, 0.3 })]
    [InlineData(new[] { 2f, 2, 0 }, new[] { 0.5, 0.5, 0 })]
    public void Winning_chances_are_adjusted_to_add_up_to_one(float[] chances, double[] expected)
    {
        const int draws = 20_000;
        Begin(new());
        int[] won = new int[chances.Length];
        for (int i = 0; i < draws; i++)
        {
            won[PrizeWheelComponent.ChooseWinningPrize(Player, chances.Select(chance => new PrizeWheelItem { Chance = chance }))]++;
        }

        // With 20,000 draws the standard deviation is at most 0.0036, so the tolerance is more
        // than four times as wide.
        Assert.All(won.Zip(expected), pair => Assert.Equal(pair.Second, pair.First / (double)draws, 0.015));
    }

    /// <summary>For both kinds of wheel. A wheel with random prizes must not grant the prize of the first spin every time.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task The_first_spin_prize_is_granted_only_on_the_first_spin(bool isInOrder)
    {
        // The first wedge has the whole chance, so 2 can only be won as the prize of the first
        // spin.
        var items = new[] { Wedge(1, chance: 1), Wedge(2), Wedge(3) };
        items[1].FirstSpinReward = true;
        Begin(new() { Picks = 3, PickAllInOrder = isInOrder, Tables = { new PrizeWheelTable { Items = { items } } } });

        int[] won = [await Spin(), await Spin(), await Spin()];
        Assert.Equal([2, 1, 1], won);
        Assert.Equal(3, Player.GetCounterValue("e_wheel_spins"));
        // The player starts with 100, and the three spins add 2 + 1 + 1.
        Assert.Equal(100 + 4, Player.GetGems(_game!.Now));
    }

    [Fact]
    public async Task A_spin_can_force_or_exclude_a_prize_and_can_draw_one_without_granting_it()
    {
        Begin(new() { Picks = 3, PickAllInOrder = true, Tables = { new PrizeWheelTable { Items = { Wedge(5, chance: 0.9f), Wedge(7, chance: 0.1f), Wedge(9, chance: 0) } } } });

        // By its chance of zero, 9 would not be drawn, so only force explains it. In the next spin
        // 5 would win nine times out of ten if it weren't excluded.
        Assert.Equal(9, await Spin(force: Grant(Coins, 9)));
        Assert.Equal(7, await Spin(avoid: Grant(Coins, 5)));
        int coins = Player.GetGems(_game!.Now);
        // Subscribed after the first two spins, so that only the draw without a grant is counted.
        var drawn = new List<ModelEvent>();
        PrizeWheelRewardGrantedModelEvent.Subscribe(Player, drawn.Add);
        Assert.Empty((await SpinPrizeWheelCommand.Create(Wheel, payAs: null).Enqueue()).Given);
        Assert.Equal((1, coins), (drawn.Count, Player.GetGems(_game!.Now)));
    }

    /// <summary>A failing command would stop the game.</summary>
    [Fact]
    public async Task Spinning_a_wheel_without_prizes_does_not_fail()
    {
        Begin(new());
        Assert.True((await SpinPrizeWheelCommand.Create(Wheel, GrantContextType.Roulette).Enqueue()).Successful);
    }

    [Fact]
    public void A_scratch_card_shows_its_prize_three_times_and_another_one_twice()
    {
        Begin(new());
        // The amounts are 0, 0, 1, 1, 2, 2. Equal pairs are the reason to count tiles by reference
        // and not by value.
        var card = new ScratchCardComponent { Rewards = { Enumerable.Range(0, 6).Select(i => new ScratchCardReward { Grant = Grant(Coins, i / 2) }) } };

        var tiles = card.GetScratchCardRewardsDisplay(card.Rewards[3]);
        Assert.Equal([3, 2, 1, 1, 1, 1], card.Rewards.Select(reward => tiles.Count(tile => ReferenceEquals(tile, reward))).OrderDescending());
        Assert.Equal(3, tiles.Count(tile => ReferenceEquals(tile, card.Rewards[3])));
        card.Rewards.RemoveAt(5);
        card.Rewards.RemoveAt(4);
        // The four remaining rewards fill 3 + 2 + 1 + 1 tiles, where six rewards fill nine.
        Assert.Equal(7, card.GetScratchCardRewardsDisplay(card.Rewards[3]).Count);
    }

    private static PrizeWheelItem Wedge(int coins, float chance = 0) => new() { Grant = Grant(Coins, coins), Chance = chance, PickWeight = 1 };

    private void Begin(PrizeWheelComponent wheel) => _game = new(("e_wheel", new() { EntityTemplateId = Wheel, Components = new() { PrizeWheel = wheel } }));

    /// <summary>
    /// Single makes the test fail if a spin grants nothing or more than one prize.
    /// </summary>
    private static async Task<int> Spin(Grant? force = null, Grant? avoid = null) =>
        (await SpinPrizeWheelCommand.Create(Wheel, GrantContextType.Roulette, force, avoid).Enqueue()).Given.Single().GrantAmount;
}
