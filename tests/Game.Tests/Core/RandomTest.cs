/*
 * Pins the random generators, the hash helpers and the seeded shuffle to fixed results. Generators
 * are compared with known numbers or with a second instance given the same seed, so a change to
 * the seeding or the order of draws shows up as a different value.
 */
namespace Studio.Game.Tests;

public class RandomTest
{
    [Fact]
    public void Random_generators_produce_their_published_sequences()
    {
        var xorshift = new Xorshift();
        Assert.Equal([723471715u, 2497366906u], [xorshift.Generate(), xorshift.Generate()]);
        Assert.Equal(0xE220A8397B1DCDAF, new SplitMix64().Generate64());
        // The 32-bit result is the low half of the 64-bit one: 0xE220A8397B1DCDAF gives
        // 0x7B1DCDAF.
        Assert.Equal(0x7B1DCDAFu, new SplitMix64().Generate());

        var xoro = new Xoro128();
        // Each output is the sum of the two state words before the step, so the first is 1 + 2 =
        // 3.
        xoro.Init(1, 2);
        // After the first step the state is 0x008000000000C003 and 0x0000003000000000.
        Assert.Equal([3ul, 0x008000300000C003ul], [xoro.Generate64(), xoro.Generate64()]);
    }

    [Fact]
    public void A_short_Xoro128_seed_is_expanded_to_the_full_state()
    {
        var seeds = new SplitMix64(7);
        var expected = new Xoro128();
        expected.Init(seeds.Generate64(), seeds.Generate64());
        var xoro = new Xoro128();
        xoro.Init(7);

        Assert.Equal(expected.Generate64(), xoro.Generate64());
    }

    [Fact]
    public void An_all_zero_random_seed_is_rejected()
    {
        var xorshift = new Xorshift(5);
        uint next = new Xorshift(5).Generate();
        Assert.Throws<ArgumentException>(() => xorshift.Init(0));
        // The refused seed must leave the old state intact, so the next number is still the first
        // one of seed 5.
        Assert.Equal(next, xorshift.Generate());

        var xoro = new Xoro128();
        Assert.Throws<ArgumentException>(() => xoro.Init(0, 0));
        xoro.Init(0, 1);
    }

    [Fact]
    public void Digests_have_the_letter_case_that_services_expect()
    {
        Assert.Equal("900150983CD24FB0D6963F7D28E17F72", HashUtils.CreateMD5("abc"));
        // A letter outside ASCII is hashed as a question mark, so both texts give the same digest.
        Assert.Equal(HashUtils.CreateMD5("?"), HashUtils.CreateMD5("é"));
        Assert.Equal("a9993e364706816aba3e25717850c26c9cd0d89d", HashUtils.SHA1("abc"));
        Assert.Equal("ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad", HashUtils.SHA256("abc"));
    }

    [Fact]
    public void A_seeded_shuffle_always_gives_the_same_order()
    {
        List<int> list = [0, 1, 2, 3, 4, 5, 6, 7];
        list.ShuffleSeeded(42);

        // Players' saved games rely on this order.
        Assert.Equal([4, 1, 3, 7, 2, 6, 0, 5], list);
    }
}
