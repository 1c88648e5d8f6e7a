using Studio.Game;

namespace Studio.Backend.Tests;

/// <summary>The parts of a game that are needed to use the services. Games with the same data folder are on the same device.</summary>
internal sealed class TestGame : IDisposable
{
    public const string Blob = "PlayerState-11";
    private readonly GameApp _app;
    private readonly GameLoop _loop = new();

    /// <param name="dataFolder">The data folder of the device, or null for a new device.</param>
    /// <param name="hasLine">
    /// True if the game connects to the services' socket. Most tests open their own connection instead, because a player can only have one.
    /// </param>
    public TestGame(string address, string? dataFolder = null, HttpMessageHandler? connection = null, bool hasLine = false)
    {
        _app = new GameApp(dataFolder: dataFolder);
        _app.Settings = _app.Settings with { ServiceAddress = address, CommandServiceUrl = address + "/Command" };

        // It is always noon for the players, so that notifications aren't delayed until the morning.
        _app.Clock.Zone = TimeZoneInfo.CreateCustomTimeZone("noon", TimeSpan.FromHours(12 - DateTime.UtcNow.Hour), "noon", "noon");
        if (!hasLine)
        {
            _app.OpenSocket = (_, _) => Task.FromException<System.Net.WebSockets.WebSocket>(new IOException("No line"));
        }

        Studio.Game.Environment.Load("version=1.0.0");
        ServiceLocator.Requests = new HttpRequestManager(connection);
        ServiceLocator.GlobalEntityTemplateManager = MakeContent("e_resource_gems", "e_resource_xp");
        Accounts.Init("{}", "1.0.000", GameConstants.AppId);
    }

    public GameApp App => _app;

    public string DataFolder => _app.DataFolder;

    public UserAccountManager Accounts { get; } = new();

    public StorageManager Storage { get; } = new();

    public SocialManager Social { get; } = new();

    public void Advance(TimeSpan time) => _loop.Run(() =>
    {
        _app.Advance(time.TotalSeconds);
        return true;
    });

    /// <summary>Waits for a result while the game's clock advances, because retries depend on it.</summary>
    public async Task<T> Do<T>(Func<Task<T>> action)
    {
        var task = _loop.Run(() => _app.Do(action));
        while (!task.IsCompleted)
        {
            Advance(TimeSpan.FromSeconds(0.05));
            await Task.WhenAny(task, Task.Delay(5));
        }

        return await task;
    }

    public Task<IdentifyUserResult> Identify() => Do(() => Accounts.Identify(GameConstants.AppId, autoCreateAnonAccount: true));

    /// <param name="unsettled">The events for which the player record says that a prize may be pending.</param>
    public Task<InitSocialResult> EnterSocial(params long[] unsettled) => Do(() =>
    {
        // Reading a player's matches requires the player record.
        if (GameState.Player is null)
        {
            GameState.Player = new Player();
            GameState.Player.Init(ServiceLocator.GlobalEntityTemplateManager, GameTime.Now);
        }

        return Social.Init(
            GameConstants.AppId, Accounts.GameSessionToken ?? "", Accounts.UserSessionToken ?? "", "1.0.000", "device", "{}", 1, true, "EN",
            ServiceLocator.Time, false, new() { ["DefaultMatchmaking"] = 1200 }, Accounts, isOffline: false, unsettled);
    });

    /// <summary>Creates the player record, after the player has entered the social service.</summary>
    public Task<Player> MakePlayer() => Do(async () =>
    {
        ServiceLocator.Social = Social;
        ServiceLocator.StorageManager = Storage;
        var saves = new MemorySaveStateManager(new Dictionary<string, byte[]>(), "1.0.000", ServiceLocator.Time);
        return GameState.Player = (await ServiceLocator.SimulationManager.Init(Social.Profiles.Me!.PlayerId, "1.0.000", saves)).PlayerState!;
    });

    /// <summary>Identifies the player and opens the saves, like the start of the game.</summary>
    public async Task<SaveStateManager> OpenSaves()
    {
        Assert.Equal(0, (await Identify()).ErrorCode);
        Assert.True(await Do(() => Storage.Init(GameConstants.AppId, Accounts.GameSessionToken, Accounts.UserSessionToken, "1.0.000", "device", true)));
        Assert.True(await Do(() => Storage.InitializeSaveStateManager(ServiceLocator.Time, [Blob])));
        return Storage.SaveStateManager!;
    }

    public void Dispose() => _app.Dispose();

    /// <summary>Creates content with the templates that the services refer to.</summary>
    private static EntityTemplateManager MakeContent(params string[] names)
    {
        var content = new ContentSet();
        foreach (string name in names)
        {
            int id = content.IdToName.Count + 1;
            content.IdToName.Add(id, name);
            content.EntityTemplates.Add(id, new() { EntityTemplateId = id, Components = new() { Derived = new() } });
        }

        // The game needs this template to handle the services' bots.
        content.EntityTemplates.Add(KnownETs.FeatureSuggestedMatches, new() { EntityTemplateId = KnownETs.FeatureSuggestedMatches, Components = new() { Derived = new() } });
        content.PrepareAllDerivations();
        content.DoDerivations();
        content.GenerateIndex();
        var manager = new EntityTemplateManager();
        manager.InitFromContentLibrary(content);
        return manager;
    }
}
