/*
 * Checks how loot tables turn rolls into grants, covering random numbers, locks, nesting, filling
 * and JSON. The content holds one table, and its template shares the component in _table, so a
 * test changes that component in place and the next call to Process or Fill sees it. Process only
 * collects grants, and the player receives them when Execute is called on the result. Problems in
 * the content are expected as messages in _game.Errors, so several tests compare that list too.
 */
using static Studio.Game.LootTableManager;

namespace Studio.Game.Tests;

public sealed class LootTableTest : IDisposable
{
    private const int Table = 900;
    private static readonly Requirement Never = PlayerGame.Is(false);
    /// <summary>
    /// Starts without rolls and is the instance inside the template, so changes made after the game
    /// was built still count.
    /// </summary>
    private readonly LootTableComponent _table = new();
    private readonly PlayerGame _game;

    public LootTableTest() => _game = new PlayerGame(
        ("e_table", new EntityTemplate { EntityTemplateId = Table, Components = new ComponentSet { LootTable = _table } }),
        ("e_gems", new EntityTemplate { EntityTemplateId = KnownETs.Gems, Components = new ComponentSet { Resource = new ResourceComponent { Storage = ResourceStoragelocation.WalletStorageLocation, MaxValue = 1000 } } }));

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// The ends are the running totals of the weights of the available outcomes. An unset weight
    /// counts as 1, so the weights 0, 1 and 3 give 1, 2 and 5. A roll of 4 has passed the ends 1
    /// and 2, which selects the third available outcome, worth 3 gems.
    /// </summary>
    [Theory]
    [InlineData(LootTableRollType.Uniform, 1, 2, 3)]
    [InlineData(LootTableRollType.Weighted, 1, 2, 5)]
    public void Loot_rolls_use_the_saved_random_state_and_skip_locked_outcomes(LootTableRollType type, params int[] ends)
    {
        // The second outcome is locked, and is skipped when the others are numbered.
        AddRoll(type, 40, Outcome(Gems(1)), Outcome(Gems(99)), Outcome(Gems(2), weight: 1), Outcome(Gems(3), weight: 3));
        _table.Rolls[0].Outcomes[1].Requirements = new RequirementSet { Unlock = { Never } };
        // The player is cloned before Process advances the saved state, so this stream yields the
        // same numbers that Process is about to draw.
        var stream = new RandomManager(_game.Player.Clone());
        int[] expected = [.. Enumerable.Range(0, 40).Select(_ => stream.RollExclusive(LootTableRNGState, 0, ends[^1])).Select(r => ends.Count(end => end <= r) + 1)];

        var loot = _game.Player.Loot.Process(Table)!;
        Assert.Equal(expected, loot.ResourceGrants.Select(g => g.GrantAmount));
        // Makes sure that the 40 rolls reach every available outcome, since the comparison above
        // would prove little otherwise.
        Assert.Equal([1, 2, 3], expected.Distinct().Order());
        // The flattened list joins the 40 grants for the same resource into one with their sum.
        Assert.Equal(expected.Sum(), Assert.Single(loot.FlattenedResourceGrants).GrantAmount);
    }

    [Fact]
    public void A_loot_roll_without_available_outcomes_still_advances_the_random_state()
    {
        // The only outcome grants what Process is told to avoid below, so nothing is left to
        // choose from.
        AddRoll(LootTableRollType.Weighted, 1, Outcome(Gems(1)));
        var stream = new RandomManager(_game.Player.Clone());
        Assert.Empty(_game.Player.Loot.Process(Table, Gems(1))!.ResourceGrants);
        // Repeats the single draw that the empty roll still makes. If Process had drawn no number,
        // or more than one, the next numbers of the two streams would come from different states.
        stream.RollExclusive(LootTableRNGState, 0, 1);
        Assert.Equal(stream.RollExclusive(LootTableRNGState, 0, 1000), _game.Player.Random.RollExclusive(LootTableRNGState, 0, 1000));
    }

    [Fact]
    public void Requirements_can_lock_a_loot_table_a_roll_an_outcome_or_a_grant()
    {
        // The amounts are powers of two, so each number in a result names exactly one outcome.
        AddRoll(LootTableRollType.All, 1, Outcome(Gems(1)), Outcome(Gems(2)), Outcome(Gems(4)));
        AddRoll(LootTableRollType.All, 1, Outcome(Gems(8)));
        // This roll has a count of 0 and the next one an unknown type, so neither grants anything
        // when the table is processed.
        AddRoll(LootTableRollType.All, 0, Outcome(Gems(16)));
        AddRoll(LootTableRollType.UnknownRollType, 1, Outcome(Gems(32)));
        // The first outcome is hidden as a whole, while the second stays available but loses its
        // only grant. That leaves 4 from this roll.
        _table.Rolls[0].Outcomes[0].Requirements = new RequirementSet { Visible = { Never } };
        _table.Rolls[0].Outcomes[1].Grants[0].Requirements.Add(Never);
        Assert.Equal([4, 8], Run());

        _table.Rolls[1].Requirements = new RequirementSet { Unlock = { Never } };
        Assert.Equal([4], Run());
        // The possible grants leave out what is locked, here 1, 2 and 8, but ignore the roll count
        // and type, so 16 and 32 appear although Process never returns them.
        Assert.Equal([4, 16, 32], _table.GetPossibleGrants(GrantType.ResourceGrant).Select(g => g.GrantAmount));
        Assert.Empty(_table.GetPossibleGrants(GrantType.ResourceGrant, subjectId: 1));

        _table.Requirements = new RequirementSet { Visible = { Never } };
        Assert.Empty(Run());

        IEnumerable<int> Run() => _game.Player.Loot.Process(Table)!.ResourceGrants.Select(g => g.GrantAmount);
    }

    [Fact]
    public void Loot_tables_can_grant_random_amounts_and_counters()
    {
        var counter = new Grant { GrantType = GrantType.CounterGrant, GrantSubject = "chests", GrantAmount = 2 };
        // The outcomes are a valid range, a counter, a range from 5 to 5, which is reported and
        // replaced by the fixed amount 7, and a tile style, which must not show up among the other
        // grants.
        AddRoll(
            LootTableRollType.All,
            1,
            Outcome(new Grant { GrantType = GrantType.RandomResourceGrant, GrantSubjectId = KnownETs.Gems, MinAmount = 5, MaxAmount = 10 }),
            Outcome(counter),
            Outcome(new Grant { GrantType = GrantType.RandomResourceGrant, GrantSubjectId = KnownETs.Gems, MinAmount = 5, MaxAmount = 5, GrantAmount = 7 }),
            Outcome(new Grant { GrantType = GrantType.TileStyleGrant, GrantSubjectId = 1 }));
        var loot = _game.Player.Loot.Process(Table)!;
        Assert.InRange(loot.ResourceGrants[0].GrantAmount, 5, 10);
        Assert.Equal(7, loot.ResourceGrants[1].GrantAmount);
        Assert.Equal([counter], loot.OtherGrants);
        Assert.Equal(["Grant had misconfigured min/max amounts - defaulting to grant amount - min=5 max=5"], _game.Errors);

        // The gems and the counter match the loot exactly once after this call, so Process itself
        // must not have paid out anything.
        loot.Execute(_game.Player, GameTime.Now, new GrantContext(GrantContextType.LootTable));
        Assert.Equal(loot.ResourceGrants.Sum(g => g.GrantAmount), _game.Player.GetResourceValue(KnownETs.Gems, GameTime.Now, includeExpiring: true));
        Assert.Equal(2, _game.Player.GetCounterValue("chests"));
    }

    [Fact]
    public void Loot_tables_can_be_nested_but_recursion_is_stopped()
    {
        AddRoll(LootTableRollType.All, 1, Outcome(Gems(1)));
        var outer = new LootTableComponent
        {
            Rolls = { new LootTableRoll { RollType = LootTableRollType.All, RollCount = 1, Outcomes = { Outcome(Nested(3)) } } },
        };
        // The amount of a nested table grant is the number of runs, so one gem times 3 runs gives
        // three separate grants. The outer table is passed directly and needs no template.
        Assert.Equal([1, 1, 1], _game.Player.Loot.Process(outer).ResourceGrants.Select(g => g.GrantAmount));

        // The table now refers to itself. Its own gem is still granted, while the nested grant
        // adds nothing and is reported once, not once for each of its 5 runs.
        _table.Rolls[0].Outcomes.Add(Outcome(Nested(5)));
        Assert.Single(_game.Player.Loot.Process(Table)!.ResourceGrants);
        Assert.Contains("contains itself", Assert.Single(_game.Errors));

        static Grant Nested(int runs) => new() { GrantType = GrantType.LootTableGrant, GrantSubjectId = Table, GrantAmount = runs };
    }

    [Fact]
    public void Filling_from_a_loot_table_repeats_grants_only_if_there_are_not_enough_new_ones()
    {
        // The roll count is 0 because Fill takes the number of grants from its caller. Two
        // outcomes grant the same single gem, which must count as one choice as long as there are
        // others.
        AddRoll(LootTableRollType.Weighted, 0, Outcome(Gems(1)), Outcome(Gems(1)), Outcome(Gems(2)), Outcome(Gems(3)));
        var loot = _game.Player.Loot;
        Assert.Equal([1, 2], Fill(2, Gems(3)).Order());
        // Without the avoided 2, only 1 and 3 are different, so they come first and the other
        // three of the 5 grants are repeats.
        Assert.Equal([1, 3], Fill(5, Gems(2)).Take(2).Order());
        Assert.Equal(5, Fill(5, Gems(2)).Count());

        // A table without rolls gives an empty result, whereas an entity without a loot table
        // gives null and an error, both from Fill and from Process.
        _table.Rolls.Clear();
        Assert.Empty(Fill(3, Gems(1)));
        Assert.Null(loot.Fill(KnownETs.Gems, 3, Gems(1)));
        Assert.Null(loot.Process(KnownETs.Gems));
        Assert.Equal(["Invalid loot table provided", "Invalid loot table provided"], _game.Errors);

        IEnumerable<int> Fill(int count, Grant avoid) => loot.Fill(Table, count, avoid)!.ResourceGrants.Select(g => g.GrantAmount);
    }

    [Fact]
    public void Loot_tables_are_parsed_from_and_written_to_JSON()
    {
        const string Gem = """{"grantType": "ResourceGrant", "grantSubjectId": "e_gems", "grantAmount": 1}""";
        // The first roll leaves out its count and type, which become 1 and Weighted. The second
        // gives its type as the number 2 in a string, which is read as All and written back by
        // name.
        Assert.True(Parse($$"""{"Rolls": [{"Outcomes": [{"Weight": 2, "Grants": [{{Gem}}]}]}, {"RollCount": 5, "RollType": "2", "Outcomes": [{"Weight": 1, "Grants": []}]}]}""", out var table));
        Assert.Equal([(1, LootTableRollType.Weighted), (5, LootTableRollType.All)], table.Rolls.Select(r => (r.RollCount, r.RollType)));
        Assert.Equal("""{"Rolls":[{"RollCount":5,"RollType":"All","Outcomes":[{"Weight":1,"Grants":[]}]}]}""", Json.Write(new LootTableComponent { Rolls = { table.Rolls[1] } }.ToJsonDictionary()));

        Assert.False(Parse($$"""{"Rolls": [{"Outcomes": [{"Weight": 1, "Grants": [{{Gem.Replace("e_gems", "e_gone")}}]}]}]}""", out _));
        // The innermost failure is reported first, and each level around it adds its own message.
        Assert.Equal(
            [
                "Couldn't find a reward et by id e_gone",
                "Failed to parse grant in loot table outcome",
                "Failed to parse loot table roll, failed to parse ",
                "Failed to parse loot table component - failed to prase roll",
            ],
            _game.Errors);
    }

    /// <summary>
    /// The type "all" shows that names are case-sensitive. Only the first error is compared,
    /// because the outer levels may add more after it.
    /// </summary>
    [Theory]
    [InlineData("""{"Rolls": [7]}""", "Failed to parse loot table component, roll was not an object")]
    [InlineData("""{"Rolls": [{"RollType": "all"}]}""", "Failed to parse loot table roll type type all")]
    [InlineData("""{"Rolls": [{"Outcomes": []}]}""", "Failed to parse loot table roll, no outcomes present")]
    [InlineData("""{"Rolls": [{"Outcomes": [{"Weight": 0, "Grants": []}]}]}""", "Failed to parse loot table outcome, invalid weight")]
    public void An_invalid_loot_table_is_rejected_with_the_reason(string json, string reason)
    {
        Assert.False(Parse(json, out _));
        Assert.Equal(reason, _game.Errors.First());
    }

    /// <summary>
    /// Parse fills the component even if it fails, so each call starts with a new one.
    /// </summary>
    private static bool Parse(string json, out LootTableComponent table) => (table = new LootTableComponent()).Parse(Json.ReadObject(json)!);

    private static Grant Gems(int amount) => PlayerGame.Grant(KnownETs.Gems, amount);

    /// <summary>
    /// A weight of 0 is the unset value. It works for tables built in code, but the parser rejects
    /// it in JSON.
    /// </summary>
    private static LootTableOutcome Outcome(Grant grant, int weight = 0) => new() { Grants = { grant }, Weight = weight };

    private void AddRoll(LootTableRollType type, int count, params LootTableOutcome[] outcomes) =>
        _table.Rolls.Add(new LootTableRoll { RollType = type, RollCount = count, Outcomes = { outcomes } });
}
