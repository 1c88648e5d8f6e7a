/*
 * Checks how RemoteConfigurationManager merges company settings from the product configuration
 * with those of a platform service, and how the result reaches the player's experiments. The
 * constructor publishes the company settings before it creates the manager. The nested Platform
 * stands for the service and answers when a test completes its Answer, so tests can look at the
 * state before, after or without a reply. The last tests cover a shared configuration text and a
 * settings file, whose values are checked through the same manager.
 */
using Studio.Services.Discovery;

namespace Studio.Game.Tests;

public sealed class RemoteConfigurationTest : IDisposable
{
    private readonly PlayerGame _game = new();
    /// <summary>
    /// The key "both" also exists in the company settings with another value, which shows who wins.
    /// The key "platform" exists only here.
    /// </summary>
    private readonly Platform _platform = new() { All = new Dictionary<string, string> { ["both"] = "5", ["platform"] = "6", ["word"] = "true" } };
    private readonly RemoteConfigurationManager _remote;

    public RemoteConfigurationTest()
    {
        _game.Player.InitializeExperiments();
        _game.Log.Clear();
        GameState.ProductConfiguration = new ProductInitializationResults
        {
            RemoteConfiguration = new Dictionary<string, RemoteConfigurationInstance>
            {
                ["both"] = new() { IntVal = 3 },
                ["text"] = new() { StringVal = "a", IntVal = 1 },
                ["off"] = new(),
                ["mini"] = new() { IntVal = 2 },
            },
        };
        ServiceLocator.RemoteConfiguration = _remote = new RemoteConfigurationManager(_platform);
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public async Task Company_settings_are_available_immediately_and_override_the_platform_settings()
    {
        var init = _remote.Init();
        // The platform hasn't answered yet, so "both" has the company value 3 and "platform"
        // yields the default 9.
        Assert.Equal((3, 9), (_remote.GetInt("both", 9), _remote.GetInt("platform", 9)));
        // A text takes precedence over a number, so "text" is "a" and not 1. An entry with neither
        // counts as 0.
        Assert.Equal("""{"both":"3","text":"a","off":"0","mini":"2"}""", _remote.ConfigurationState());
        _platform.Answer.SetResult();
        Assert.True(await init);

        // GetInt prefers the company value and otherwise takes the platform's. The other two
        // methods look at one source each: 5 is the platform's own value for "both", and 1 is the
        // default, since the company has no "platform".
        Assert.Equal((3, 6, 5, 1), (_remote.GetInt("both", 9), _remote.GetInt("platform", 9), _remote.GetFirebaseInt("both", 1), _remote.GetPMInt("platform", 1)));
        // The defaults of the first two are the opposite of the expected results, so the stored
        // numbers must decide: 3 is true and 0 is false.
        Assert.Equal((true, false, true, false), (_remote.GetBool("both", false), _remote.GetBool("off", true), _remote.GetBool("word", true), _remote.GetBool("text", false)));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task Experiments_receive_the_remote_configuration_whether_it_or_the_player_loads_first(bool playerFirst)
    {
        var init = _remote.Init();
        if (playerFirst)
        {
            // The player arrives before the settings, so the experiments can't have received them
            // yet.
            _remote.OnPlayerLoaded();
            Assert.False(_game.Player.Experiments!.RemoteConfigLoaded);
        }

        _platform.Answer.SetResult();
        await init;
        // Once the answer is in, a waiting player is served at once. Otherwise the hand-over
        // happens in the OnPlayerLoaded call below, which is a repeated call if the player came
        // first and must do no harm then.
        Assert.Equal(playerFirst, _game.Player.Experiments!.RemoteConfigLoaded);
        _remote.OnPlayerLoaded();
        Assert.True(_game.Player.Experiments!.RemoteConfigLoaded);
        Assert.Equal(2, _game.Player.GetExperimentVariant("mini", 0));
    }

    [Fact]
    public async Task Company_settings_still_apply_when_the_platform_is_unavailable()
    {
        var init = _remote.Init();
        _platform.Answer.SetException(new HttpRequestException("down"));
        // The failure reaches the caller of Init, yet the company settings remain readable.
        await Assert.ThrowsAsync<HttpRequestException>(() => init);
        Assert.Equal((false, 3), (_remote.HasRemoteConfigLoaded, _remote.GetInt("both", 9)));
    }

    [Theory]
    [InlineData("")]
    [InlineData("""{"UGC_Pow""")]
    [InlineData("[]")]
    public void The_shared_configuration_is_enabled_only_if_it_is_valid(string broken)
    {
        var shared = new UniversalGameConfigurationManager();
        // Switches the feature on for this player, so that the validity of the text alone decides
        // whether it is enabled.
        _game.Player.Experiments!.ReceivePellomarConfig(new Dictionary<string, string> { ["universal_game_configuration"] = "1" });
        shared.Init(broken);
        Assert.False(shared.Enabled);
        Assert.Single(_game.Errors);

        // The same object must recover from the broken text when it gets a valid one.
        shared.Init("""{"UGC_HardCurrencyStartingValue": 50, "UGC_IttUnlockSeconds": 7}""");
        Assert.Equal((true, 50, 7), (shared.Enabled, shared.HardCurrencyStartingValue, shared.ITTUnlockSeconds));
        // An override replaces the 7 of the text by 600. The override of 0 has no effect on the
        // starting value, which stays 50.
        _remote.OverrideValue("UGC_IttUnlockSeconds", "600");
        _remote.OverrideValue("UGC_HardCurrencyStartingValue", "0");
        Assert.Equal((600, 50), (shared.ITTUnlockSeconds, shared.HardCurrencyStartingValue));
    }

    [Fact]
    public void Developers_can_override_settings_with_a_file()
    {
        var developers = new GlobalExperimentManager();
        // A missing file is no failure.
        Assert.True(developers.LoadExperimentSettings());
        string folder = Directory.CreateDirectory(Path.Combine(GameApp.Current.DataFolder, "Resources")).FullName;
        File.WriteAllText(Path.Combine(folder, "experiments.json.txt"), """{"a": "x", "b": 12, "c": 1.5, "d": null}""");
        Assert.True(developers.LoadExperimentSettings());
        // The text and the whole number are taken over. The fraction and the null are left out,
        // with one logged error each.
        Assert.Equal("""{"a":"x","b":"12"}""", _remote.ConfigurationState());
        Assert.Equal(2, _game.Errors.Count());
    }

    private sealed class Platform : IRemoteSettings
    {
        /// <summary>
        /// Belongs to the test, which completes it with a result or an exception. Until then, Fetch
        /// stays pending.
        /// </summary>
        public TaskCompletionSource Answer { get; } = new();

        public required IReadOnlyDictionary<string, string> All { get; init; }

        public Task Fetch(TimeSpan cacheExpiration) => Answer.Task;

        public Task Activate() => Task.CompletedTask;
    }
}
