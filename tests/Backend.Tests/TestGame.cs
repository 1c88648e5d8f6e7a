using Studio.Game;

namespace Studio.Backend.Tests;

/// <summary>A game that speaks to the services, as far as its start needs. Games with one data folder are one device's.</summary>
internal sealed class TestGame : IDisposable
{
    public const string Blob = "PlayerState-11";
    private readonly GameApp _app;
    private readonly GameLoop _loop = new();

    /// <param name="dataFolder">The device's; null for a new one.</param>
    /// <param name="hasLine">The services can tell the game of news. Tests listen on lines of their own otherwise, and a player has one.</param>
    public TestGame(string address, string? dataFolder = null, HttpMessageHandler? connection = null, bool hasLine = false)
    {
        _app = new GameApp(dataFolder: dataFolder);
        _app.Settings = _app.Settings with { ServiceAddress = address, CommandServiceUrl = address + "/Command" };

        // Wherever the machine stands, its players are awake.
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

    /// <summary>Waits for an answer while the game's time passes, as its retries need.</summary>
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

    /// <param name="unsettled">The events that may still owe a prize, as far as the player's record knows.</param>
    public Task<InitSocialResult> EnterSocial(params long[] unsettled) => Do(() =>
    {
        // Matches that a player has are read with the player's record at hand.
        if (GameState.Player is null)
        {
            GameState.Player = new Player();
            GameState.Player.Init(ServiceLocator.GlobalEntityTemplateManager, GameTime.Now);
        }

        return Social.Init(
            GameConstants.AppId, Accounts.GameSessionToken ?? "", Accounts.UserSessionToken ?? "", "1.0.000", "device", "{}", 1, true, "EN",
            ServiceLocator.Time, false, new() { ["DefaultMatchmaking"] = 1200 }, Accounts, isOffline: false, unsettled);
    });

    /// <summary>Gives the player a record, once they have entered the social service.</summary>
    public Task<Player> MakePlayer() => Do(async () =>
    {
        ServiceLocator.Social = Social;
        ServiceLocator.StorageManager = Storage;
        var saves = new MemorySaveStateManager(new Dictionary<string, byte[]>(), "1.0.000", ServiceLocator.Time);
        return GameState.Player = (await ServiceLocator.SimulationManager.Init(Social.Profiles.Me!.PlayerId, "1.0.000", saves)).PlayerState!;
    });

    /// <summary>Identifies the player and opens the saves, as the start does.</summary>
    public async Task<SaveStateManager> OpenSaves()
    {
        Assert.Equal(0, (await Identify()).ErrorCode);
        Assert.True(await Do(() => Storage.Init(GameConstants.AppId, Accounts.GameSessionToken, Accounts.UserSessionToken, "1.0.000", "device", true)));
        Assert.True(await Do(() => Storage.InitializeSaveStateManager(ServiceLocator.Time, [Blob])));
        return Storage.SaveStateManager!;
    }

    public void Dispose() => _app.Dispose();

    /// <summary>The things that the services' own rules name.</summary>
    private static EntityTemplateManager MakeContent(params string[] names)
    {
        var content = new ContentSet();
        foreach (string name in names)
        {
            int id = content.IdToName.Count + 1;
            content.IdToName.Add(id, name);
            content.EntityTemplates.Add(id, new() { EntityTemplateId = id, Components = new() { Derived = new() } });
        }

        // The bots that the services name are looked at by it.
        content.EntityTemplates.Add(KnownETs.FeatureSuggestedMatches, new() { EntityTemplateId = KnownETs.FeatureSuggestedMatches, Components = new() { Derived = new() } });
        content.PrepareAllDerivations();
        content.DoDerivations();
        content.GenerateIndex();
        var manager = new EntityTemplateManager();
        manager.InitFromContentLibrary(content);
        return manager;
    }
}
