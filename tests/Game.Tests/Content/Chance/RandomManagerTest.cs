/*
 * Pins down how random streams are seeded, advanced and stored. RandomManager keeps the global
 * seed and the state of each named stream in the Player, so the tests read them back after a roll
 * and recompute them with Xorshift. The exact sequence matters because a saved player must
 * continue it.
 */
namespace Studio.Game.Tests;

public class RandomManagerTest
{
    [Fact]
    public void A_random_stream_continues_after_the_player_is_saved_and_loaded()
    {
        var player = new Player { GlobalRngSeed = 12345 };
        // Works on a clone, so that producing the expected sequence does not advance the player
        // used below.
        var whole = new RandomManager(player.Clone());
        int[] expected = [.. Enumerable.Range(0, 20).Select(_ => whole.RollExclusive("LootTables", 0, 1000))];

        for (int i = 0; i < expected.Length; i++)
        {
            // Draws from another stream and saves between draws must not change the sequence.
            var random = new RandomManager(player);
            Assert.Equal(expected[i], random.RollExclusive("LootTables", 0, 1000));
            random.RollInclusive(1, 6);
            // The next pass gets only what survives serialization, so state held in the manager
            // alone would break the sequence.
            player = Player.Parser.ParseFrom(Google.Protobuf.MessageExtensions.ToByteArray(player));
        }
    }

    [Fact]
    public void A_new_random_stream_is_seeded_from_the_global_state()
    {
        var player = new Player { GlobalRngSeed = 7 };
        new RandomManager(player).RollExclusive(0, 10);
        uint global = new Xorshift(7).Generate();
        Assert.Equal(global, player.GlobalRngSeed);
        // Creating the stream advances the global seed once and starts the stream at that result
        // plus one. The first roll then advances the stream, so the stored state is already one
        // step on.
        Assert.Equal(new Xorshift(global + 1).Generate(), player.RngState["Default"]);
    }

    /// <summary>
    /// The rows are an empty range, a range with one value and a reversed range.
    /// </summary>
    [Theory]
    [InlineData(5, 5)]
    [InlineData(5, 6)]
    [InlineData(7, 3)]
    public void A_roll_without_a_choice_returns_the_minimum_and_still_advances_the_stream(int min, int max)
    {
        var player = new Player { GlobalRngSeed = 7 };
        var random = new RandomManager(player);
        // The first roll creates the Default stream, whose state is read on the next line.
        random.RollExclusive(0, 10);
        var stream = new Xorshift(player.RngState["Default"]);
        Assert.Equal(min, random.RollExclusive(min, max));
        Assert.Equal(stream.Generate(), player.RngState["Default"]);
    }

    [Fact]
    public void Rolls_use_the_absolute_value_of_the_signed_remainder()
    {
        var player = new Player { GlobalRngSeed = 7, RngState = { ["Default"] = 1 } };
        var random = new RandomManager(player);
        bool sawNegative = false;
        for (int i = 0; i < 50; i++)
        {
            int value = random.RollInclusive(3, 12);
            int raw = (int)player.RngState["Default"];
            sawNegative |= raw < 0;
            // The range 3 to 12 holds ten values. A raw state of -27 leaves the remainder -7,
            // whose absolute value 7 gives a roll of 10.
            Assert.Equal(3 + Math.Abs(raw % 10), value);
        }

        // Without a negative state among the 50 rolls, the absolute value would not have been
        // tested.
        Assert.True(sawNegative);
        // This range holds one value more than an int can count, and the roll gives the minimum.
        Assert.Equal(0, random.RollInclusive(0, int.MaxValue));
    }

    [Theory]
    [InlineData(0u)]
    [InlineData(1u)]
    [InlineData(uint.MaxValue)]
    public void Rolls_stay_in_range_for_extreme_seeds(uint seed)
    {
        // Shifting and combining zero gives zero again, so a xorshift stream in this state does
        // not move.
        var random = new RandomManager(new Player { GlobalRngSeed = seed, RngState = { ["Stuck"] = 0 } });
        Assert.InRange(random.RollInclusive(1, 6), 1, 6);
        Assert.InRange(random.RollInclusive("Stuck", 1, 6), 1, 6);
    }
}
