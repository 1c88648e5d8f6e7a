/*
 * Checks which variant of an experiment a player gets when built-in values, device restrictions,
 * received configurations, overrides and the caller's default compete. The constructor sets up a
 * restricted device and then initializes the experiments of the test player, which all but the
 * last two tests query. Those two use a bare Player to check the commands that store variants and
 * the behaviour before initialization.
 */
using Google.Protobuf.WellKnownTypes;

namespace Studio.Game.Tests;

public sealed class ExperimentManagerTest : IDisposable
{
    private static readonly Dictionary<string, string> _nothing = [];
    private readonly PlayerGame _game = new();
    private readonly ExperimentManager _experiments;

    public ExperimentManagerTest()
    {
        GameState.RawInstrumentationConfiguration = """
            {"Experiments": {"ExperimentRestrictions": {
                "DeviceTiers": {"strong": {"MinSystemMemorySize": 4096}},
                "ExperimentDisabledConfigs": {"dice_3d": {"device_tier": "strong"}}}}}
            """;
        // The device has 2048 MB and the tier demands 4096, so dice_3d is disabled throughout this
        // class. Tier and device are in place before the experiments are initialized.
        GameApp.Current.Device = new FakeDevice { SystemMemoryMegabytes = 2048 };
        _game.Player.InitializeExperiments();
        _experiments = _game.Player.Experiments!;
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_later_configuration_changes_a_variant_only_if_its_value_is_a_whole_number()
    {
        _experiments.ReceivePellomarConfig(new Dictionary<string, string> { ["mini"] = " 3 ", ["leagues"] = "1.5", ["carousel"] = "0" });
        // Spaces around 3 are accepted. 1.5 is not a whole number, so leagues keeps the caller's
        // default of 7.
        Assert.Equal([3, 7, 1], [_experiments.GetVariant("mini"), _experiments.GetVariant("leagues", 7), _experiments.GetVariant("carousel")]);
        _experiments.ReceivePellomarConfig(new Dictionary<string, string> { ["mini"] = "abc" });
        // The unreadable value leaves the 3 from the earlier configuration in place instead of
        // going back to the default.
        Assert.Equal(3, _game.Player.GetExperimentVariant("mini", 0));
        _experiments.ReceivePellomarConfig(new Dictionary<string, string> { ["mini"] = "-1" });
        Assert.Equal(-1, _experiments.GetVariant("mini"));
    }

    [Fact]
    public void Overrides_take_precedence_once_the_company_configuration_has_loaded()
    {
        _game.Player.ExperimentOverrides.Add(new Dictionary<string, int> { ["dice_3d"] = 5, ["ad_unlock"] = 6 });
        // Neither override counts yet. The restricted dice_3d gives 0, not the caller's 9, and
        // ad_unlock gives its own 2.
        Assert.Equal([0, 2], [_experiments.GetVariant("dice_3d", 9), _experiments.GetVariant("ad_unlock")]);
        _experiments.ReceivePellomarConfig(_nothing);
        // An empty configuration is enough to activate the overrides. The one for dice_3d even
        // beats the device restriction, and allowOverrides: false brings back the 2 of ad_unlock.
        Assert.Equal([5, 6, 2], [_experiments.GetVariant("dice_3d"), _experiments.GetVariant("ad_unlock"), _experiments.GetVariant("ad_unlock", 0, allowOverrides: false)]);
    }

    [Fact]
    public void The_final_variant_of_an_experiment_applies_only_to_players_who_installed_since_its_release()
    {
        Assert.Equal(1, _experiments.GetVariant("test_experiment"));
        // This player installed before the release, so the caller's default of 4 replaces the
        // final variant 1.
        _game.Player.InstallDate = Timestamp.FromDateTime(new DateTime(2020, 11, 14, 23, 59, 59, DateTimeKind.Utc));
        Assert.Equal(4, _experiments.GetVariant("test_experiment", 4));
        _game.Player.InstallDate = null;
        // Without an install date the final variant is withheld as well, and the lookup logs an
        // error.
        Assert.Equal(4, _experiments.GetVariant("ad_unlock", 4));
        Assert.Equal(["Asked for a stable experiment but player had no install date"], _game.Errors);
    }

    [Fact]
    public void Experiment_variants_are_recorded_and_announced_when_the_remote_configuration_arrives()
    {
        var simulation = new CommandRecorder();
        // The recorder has to be in place before the configuration arrives, because the command is
        // sent while it is being received.
        ServiceLocator.SimulationManager = simulation;
        List<ViewEvent> raised = [];
        ServiceLocator.ViewEvents.OnAnyEvent += raised.Add;
        _experiments.ReceiveRemoteConfig(new Dictionary<string, string> { ["mini"] = "2" });

        var state = Assert.Single(simulation.Commands).LogExperimentState.ExperimentState;
        Assert.Equal(172, state.Count);
        // Only mini was received, yet the recorded state also holds experiments the configuration
        // did not mention, including those at 0.
        Assert.Equal([2, 2, 0], [state["mini"], state["ad_unlock"], state["leagues"]]);
        Assert.Equal(ViewEvent.ViewEventTypeOneofCase.RemoteConfigUpdated, Assert.Single(raised).ViewEventTypeCase);
        Assert.True(_experiments.RemoteConfigLoaded);
    }

    [Fact]
    public void New_experiment_overrides_and_variants_replace_the_stored_ones()
    {
        var player = new Player { ExperimentOverrides = { ["old"] = 1 }, LastRecordedExperimentState = { ["old"] = 1 } };
        Run(SetExperimentOverridesCommand.Create([new("mini", 2)]).SetExperimentOverrides);
        Run(LogExperimentStateCommand.Create([new("mini", 3)]).LogExperimentState);
        // Comparing the whole player shows that the old entries are gone and that the commands
        // changed nothing else.
        Assert.Equal(new Player { ExperimentOverrides = { ["mini"] = 2 }, LastRecordedExperimentState = { ["mini"] = 3 } }, player);

        void Run(ISimpleCommand command) => Assert.True(command.Run(player, default).Successful);
    }

    [Fact]
    public void The_default_variant_applies_before_experiments_are_initialized()
    {
        var player = new Player();
        Assert.Null(player.Experiments);
        Assert.Equal(3, player.GetExperimentVariant("mini", 3));
        // A missing experiment manager is tolerated but not silent: the two lookups together leave
        // two errors.
        Assert.Equal(2, _game.Errors.Count());
    }
}
