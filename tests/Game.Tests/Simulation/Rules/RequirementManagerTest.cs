/*
 * Checks how RequirementManager evaluates single requirements, nested ones and whole requirement
 * sets, and how it charges costs. Tests build requirements with the helpers Require and Is, where
 * Is gives one with a fixed outcome, and evaluate them against the player of a PlayerGame.
 * Requirements may depend on counters, the app version, resources or other features, so a test
 * prepares that state first. Charging costs is the one operation here that changes the player.
 */
using static Studio.Game.RequirementCheckType;
using static Studio.Game.RequirementType;
using static Studio.Game.Tests.PlayerGame;

namespace Studio.Game.Tests;

public class RequirementManagerTest
{
    /// <summary>
    /// Read from ServiceLocator on each use, so it follows whichever manager is registered at that
    /// moment.
    /// </summary>
    private static RequirementManager Manager => ServiceLocator.Requirements;

    /// <summary>
    /// The three flags are the expected results when the current value lies below, at or above the
    /// required one. The undefined check type 99 fails in all three cases.
    /// </summary>
    [Theory]
    [InlineData(EqualTo, false, true, false)]
    [InlineData(LessThan, true, false, false)]
    [InlineData(LessThanOrEqualTo, true, true, false)]
    [InlineData(GreaterThan, false, false, true)]
    [InlineData(GreaterThanOrEqualTo, false, true, true)]
    [InlineData(NotEqualTo, true, false, true)]
    [InlineData((RequirementCheckType)99, false, false, false)]
    public void Counters_and_app_versions_are_compared_by_the_same_rules(RequirementCheckType check, bool below, bool same, bool above)
    {
        using var game = new PlayerGame();
        Environment.Load("version=2.5.10");
        game.Player.SetCounter("c", 5);

        bool Counter(int amount) => Manager.CheckRequirement(Require(CounterRequirement, check, amount, "c"), game.Player, game.Now);
        bool Version(string version) =>
            Manager.CheckRequirement(Require(ApplicationVersionRequirement, check, 0, version), game.Player, game.Now);

        // The counter is 5, so requiring 6 puts the current value below the requirement.
        Assert.Equal([below, same, above], [Counter(6), Counter(5), Counter(4)]);
        // Version parts are compared as numbers: 2.5.10 is above 2.5.9, although as text it would
        // sort lower.
        Assert.Equal([below, same, above], [Version("2.6.0"), Version("2.5.10"), Version("2.5.9")]);
        // A version with only two parts fails under every check type, even those that 2.5.10 would
        // otherwise satisfy, such as GreaterThan.
        Assert.False(Version("1.2"));
    }

    /// <summary>
    /// Without operands, "or" gives 1 just as "and" does. "Not" is the opposite of "or": it gives 1
    /// only if there are operands and all of them fail, and 0 when there are none.
    /// </summary>
    [Theory]
    [InlineData(AndRequirement, new bool[0], 1)]
    [InlineData(AndRequirement, new[] { true, true }, 1)]
    [InlineData(AndRequirement, new[] { true, false }, 0)]
    [InlineData(OrRequirement, new bool[0], 1)]
    [InlineData(OrRequirement, new[] { false, true }, 1)]
    [InlineData(OrRequirement, new[] { false }, 0)]
    [InlineData(NotRequirement, new bool[0], 0)]
    [InlineData(NotRequirement, new[] { false, false }, 1)]
    [InlineData(NotRequirement, new[] { false, true }, 0)]
    public void Combined_requirements_evaluate_to_one_or_zero(RequirementType type, bool[] operands, int value)
    {
        using var game = new PlayerGame();
        var requirement = new Requirement { RequirementType = type, SubRequirements = { operands.Select(Is) } };
        Assert.Equal(value, game.Player.GetCurrentRequirementsValue(requirement, game.Now));
    }

    [Fact]
    public void An_empty_requirement_set_passes_without_skipping_and_the_first_failure_is_reported()
    {
        using var game = new PlayerGame();
        var failing = Is(false);
        var set = new RequirementSet { Visible = { Is(true), failing, Is(false) }, Skip = { Is(true) } };

        // A null set and an empty one behave alike. Having no skip requirements means don't skip,
        // whereas having no others means pass.
        foreach (var none in new[] { null, new RequirementSet() })
        {
            Assert.True(Manager.CheckVisibleAndUnlocked(none, game.Player, game.Now));
            Assert.True(Manager.CheckCost(none, game.Player, game.Now));
            Assert.False(Manager.CheckSkip(none, game.Player, game.Now));
        }

        // The set holds two failing requirements, and comparing by reference proves that the
        // earlier one is reported.
        Assert.Same(failing, Manager.CheckVisibleAndUnlocked(set, game.Player, game.Now).FirstFailedRequirement);
        // The failures belong to Visible, so they affect neither the unlock check nor the skip
        // check.
        Assert.True(Manager.CheckUnlock(set, game.Player, game.Now));
        Assert.True(Manager.CheckSkip(set, game.Player, game.Now));
    }

    /// <summary>
    /// Each feature requires the other, so a plain recursive check would never end. The check has
    /// to notice the cycle and answer false, from whichever side it starts.
    /// </summary>
    [Fact]
    public void Features_that_unlock_each_other_stay_locked()
    {
        using var game = new PlayerGame(("e_one", Feature(71, 72)), ("e_two", Feature(72, 71)));
        Assert.False(Manager.CheckFeature(71));
        Assert.False(Manager.CheckFeature(72));

        static EntityTemplate Feature(int id, int unlockedBy) => new()
        {
            EntityTemplateId = id,
            Components = new() { Feature = new() { Requirements = new() { Unlock = { Require(FeatureUnlockedRequirement, EqualTo, 1, id: unlockedBy) } } } },
        };
    }

    [Fact]
    public void Costs_are_deducted_in_full_or_not_at_all()
    {
        using var game = new PlayerGame();
        var coins = Require(ResourceRequirement, EqualTo, 60, id: Coins);
        game.Give(Swaps, 2);

        // The 60 coins are affordable, but 3 swaps are wanted and only 2 are there. Both amounts
        // stay as they were, so costs must be checked before the first one is deducted.
        Assert.False(Manager.AssessCosts([coins, Require(ResourceRequirement, EqualTo, 3, id: Swaps)], null));
        Assert.Equal((100, 2), (game.Have(Coins), game.Have(Swaps)));
        Assert.Contains(game.Log, l => l.EndsWith($"Failed to assess costs for {Swaps} wanted 3 but only have 2"));

        // A requirement that isn't a resource is no cost: the failing one in the middle neither
        // blocks the payment nor stops the swaps after it from being charged.
        Assert.True(Manager.AssessCosts([coins, Is(false), Require(ResourceRequirement, EqualTo, 2, id: Swaps)], null));
        Assert.Equal((40, 0), (game.Have(Coins), game.Have(Swaps)));
    }
}
