/*
 * Checks how players are admitted to experiments and given a treatment, and that the outcome is
 * kept in the player's ExperimentStates. The tests change the shared _experiment and call Start,
 * which publishes the configuration, runs the remote configuration through its startup steps and
 * returns the variant. Calling Start again on the same player simulates a later launch, because
 * the states stay with the player while the experiments are read anew.
 */
using Studio.Services.Discovery;

namespace Studio.Game.Tests;

public sealed class MakersExperimentsTest : IDisposable
{
    /// <summary>
    /// The weights 0 and 3 leave no chance in the draw: the second treatment is the one picked. Its
    /// Weight key has typographic quotation marks, which the reader has to accept for the tests to
    /// pass.
    /// </summary>
    private const string Treatments = """
        [{"Weight": 0, "RemoteConfigChanges": [{"RemoteConfigKey": "mini", "NewValue": "1"}]},
         {“Weight”: 3, "RemoteConfigChanges": [{"RemoteConfigKey": "mini", "NewValue": "2"}]}]
        """;

    private readonly PlayerGame _game = new();
    private readonly ExperimentConfiguration _experiment = new() { ExperimentName = "small", TreatmentsRaw = Treatments, HashRate = 100 };

    public MakersExperimentsTest()
    {
        _game.Player.InitializeExperiments();
        // Drops what the setup has logged, so that the tests see their own messages.
        _game.Log.Clear();
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_player_in_an_experiment_keeps_the_assigned_treatment()
    {
        // The first 2 is the position of the treatment, counted from one. The second is the value
        // that this treatment gives to the setting "mini", whose default here is 0.
        Assert.Equal((2, 2), (Start(), _game.Player.GetExperimentVariant("mini", 0)));
        var state = _game.Player.ExperimentStates["small"];
        Assert.Equal((true, 2), (state.HasAssignedTreatment, state.AssignedTreatment));

        // With this status a new player wouldn't be admitted, and now both weights are 0, so a new
        // draw couldn't choose the second treatment either. The result can come only from the
        // stored state.
        _experiment.ExperimentStatus = 1;
        _experiment.TreatmentsRaw = Treatments.Replace("3", "0", StringComparison.Ordinal);
        Assert.Equal(2, Start());
        Assert.Same(state, _game.Player.ExperimentStates["small"]);
    }

    [Fact]
    public void Raising_the_rate_of_an_experiment_admits_players_by_their_original_roll()
    {
        // The player has rolled 15 but has no treatment. A roll must be below the rate to be
        // admitted, so 10 and 15 exclude the player and 20 admits them, with the roll left at 15.
        _game.Player.ExperimentStates["small"] = new ExperimentState { ExperimentName = "small", HashRoll = 15 };
        foreach (var (rate, variant) in new (float, int?)[] { (10, null), (15, null), (20, 2) })
        {
            _experiment.HashRate = rate;
            Assert.Equal(variant, Start());
        }

        Assert.Equal((15, 2), (_game.Player.ExperimentStates["small"].HashRoll, _game.Player.ExperimentStates["small"].AssignedTreatment));
    }

    [Fact]
    public void Players_are_not_rolled_for_an_experiment_until_they_are_eligible()
    {
        // Three obstacles are tried in turn: a start ten seconds ahead, a status of 1 and a
        // requirement that can't be met. Each is removed before the next, and none may leave a
        // state behind.
        _experiment.StartTime = (long)GameTime.Now.ToUnixTime() + 10;
        Assert.Null(Start());
        _experiment.StartTime = 0;
        _experiment.ExperimentStatus = 1;
        Assert.Null(Start());
        _experiment.ExperimentStatus = 0;
        _experiment.RequirementsRaw = """[{"requirementType": "Unachieveable", "checkType": "Equal"}]""";
        Assert.Null(Start());
        Assert.Empty(_game.Player.ExperimentStates);

        _experiment.RequirementsRaw = "";
        // Nothing stands in the way now, so the player is rolled and a state is stored. No roll is
        // below -1, so there is no treatment.
        _experiment.HashRate = -1;
        Assert.Null(Start());
        Assert.False(_game.Player.ExperimentStates["small"].HasAssignedTreatment);
    }

    [Theory]
    [InlineData("", "")]
    [InlineData("[", "")]
    [InlineData("[]", "")]
    [InlineData("[7]", "")]
    [InlineData("""[{"Weight": -1, "RemoteConfigChanges": [{"RemoteConfigKey": "mini", "NewValue": "1"}]}]""", "")]
    [InlineData("""[{"RemoteConfigChanges": [{"RemoteConfigKey": "mini", "NewValue": 1}]}]""", "")]
    [InlineData(Treatments, "{}")]
    [InlineData(Treatments, "[")]
    [InlineData(Treatments, """["x"]""")]
    [InlineData(Treatments, """[{"requirementType": "NoSuchThing"}]""")]
    public void A_malformed_experiment_is_skipped_and_the_others_still_run(string treatments, string requirements)
    {
        // Either the treatments or the requirements are broken, never both, so each case tests one
        // reader. The rate of 100 rules out that the experiment is skipped because of the roll.
        var broken = new ExperimentConfiguration { ExperimentName = "broken", HashRate = 100, TreatmentsRaw = treatments, RequirementsRaw = requirements };
        Assert.Equal(2, Start(broken));
        Assert.NotEmpty(_game.Errors);
        Assert.DoesNotContain("broken", _game.Player.ExperimentStates.Keys);
    }

    /// <summary>Simulates a start of the game. Returns the player's variant of the experiment.</summary>
    private int? Start(ExperimentConfiguration? before = null)
    {
        var all = new Dictionary<string, ExperimentConfiguration>();
        if (before is not null)
        {
            // The broken experiment is added ahead of the good one, so an error that stopped the
            // loading would cost the player the variant of "small".
            all["first"] = before;
        }

        all["second"] = _experiment;
        GameState.ProductConfiguration = new ProductInitializationResults { Experiments = all };
        var remote = ServiceLocator.RemoteConfiguration;
        // The test isn't asynchronous, so Init has to be complete when it returns. Experiments are
        // loaded next, and OnPlayerLoaded then hands the settings to the player.
        Assert.True(remote.Init().IsCompletedSuccessfully);
        remote.LoadPellomarExperiments(_game.Player);
        remote.OnPlayerLoaded();
        return remote.AssignedExperiments.TryGetValue("small", out int variant) ? variant : null;
    }
}
