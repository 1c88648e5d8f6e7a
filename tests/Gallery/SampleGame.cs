using Studio.Engine;
using Studio.Game;
using Environment = Studio.Game.Environment;

namespace Studio.Gallery;

/// <summary>
/// The environment for scenes: the compiled content, the texts of a language, an experienced player and the layers of the interface, without any
/// services. The time is noon on a day in spring.
/// </summary>
public sealed class SampleGame : IDisposable
{
    private const string Version = "11.0.999";
    private const long PlayerId = 4711;
    private readonly GameApp _game;
    private readonly SampleExtras _extras;

    /// <param name="app">The app whose screen is used.</param>
    /// <param name="language">The language of the texts.</param>
    /// <param name="content">Replaces the game's content. The player is then a new one.</param>
    /// <param name="extras">Additional conditions that make the layout harder.</param>
    public SampleGame(EngineApp app, string language = LocalizationManager.PrimaryLocale, ContentSet? content = null, SampleExtras extras = SampleExtras.None)
    {
        _extras = extras;
        app.Clock.SetUtcNow(new DateTimeOffset(2027, 3, 10, 12, 0, 0, TimeSpan.Zero));
        _game = new GameApp(app) { Random = new Random(1) };
        _game.Device = new DesktopDevice(_game.Preferences) { Region = "US" };
        Environment.Load("version=" + Version);
        _game.Do(() =>
        {
            GameApp.Current.Services.Set(this);
            SceneBindings.Create();
            ServiceLocator.Bootstrap();
            DesktopAdNetwork.Current.LoadSeconds = 0;
            InterstitialPlanner.IsSilent = true;
        });
        ServiceLocator.LocalizationManager = Texts = new SampleTexts(language);
        ServiceLocator.LocalizationManager.Init().GetAwaiter().GetResult();
        app.Fonts = app.Fonts.ForLocale(language);
        ServiceLocator.GlobalEntityTemplateManager = Load(content);
        _game.Do(MakePlayer);
        if (content is null)
        {
            _game.Do(GiveExperience);
        }

        _game.Do(OpenStore);
        _game.Do(() => ServiceLocator.Ads.Init().WrapErrors());
    }

    public GameApp Game => _game;

    /// <summary>The player's name.</summary>
    public static string MyName => GameApp.Current.Services.Get<SampleGame>() is { } game && game._extras.HasFlag(SampleExtras.Riches) ? "Maximiliane Wolkenstein" : "Player#4711";

    internal SampleTexts Texts { get; }

    /// <summary>Completes when the scene has performed all its steps.</summary>
    public Task Shown { get; internal set; } = Task.CompletedTask;

    /// <summary>Opens the lobby, then a dialog above it.</summary>
    public static void OverLobby(Action open)
    {
        OpenLobby();
        open();
    }

    /// <summary>Opens the lobby in its usual state.</summary>
    public static LobbyScreenView OpenLobby()
    {
        var lobby = EngineApp.Current.Layouts.Create<LobbyScreenView>("UI/Lobby/LobbyScreenView", ServiceLocator.UI.SceneCanvas);
        lobby.Init(null!, MainScene.LobbyScreenViewId);
        lobby.OnShowing(back: false);
        return lobby;
    }

    /// <summary>Creates the feature bar, which the lobby then shows.</summary>
    public static FeatureBar AddFeatureBar()
    {
        var bar = GameState.FeatureBar = EngineApp.Current.Layouts.Create<FeatureBar>("UI/Widgets/FeatureBar", ServiceLocator.UI.FeatureBarCanvas);
        bar.Init();
        return bar;
    }

    /// <summary>Opens the lobby, and turns its carousel to a card of this kind.</summary>
    public static async Task OpenCard(CarouselItemType type)
    {
        var lobby = OpenLobby();
        await Touch.Wait(0.5);
        lobby.SceneObject.GetComponentInChildren<LobbyCarouselView>()!.ScrollToItemType(type.Name);
        await Touch.Wait(1);
    }

    /// <summary>Shows the announcement of a new feature above the lobby.</summary>
    public static void Announce(int featureEtid) => OverLobby(() =>
        FeatureUnlockedDialog.Display(featureEtid, ET.Get(featureEtid)!.Components.Feature.FeatureUnlockedPrompts[0]));

    /// <summary>Starts an ordinary match against a local bot, without any turns.</summary>
    /// <returns>The match's id.</returns>
    public static async Task<string> BeginBotMatch(string icon = "fox", string name = "Mia") =>
        (await ServiceLocator.Zomper.CreateLocalMatch(LocalMatchType.Bot, "", 0, -1, icon, name, 0, MatchKind.ClassicMode))!;

    /// <summary>Plays one turn each for the player and the bot, with these points.</summary>
    public static async Task PlayTurns(string match, int points, int pointsOfBot)
    {
        await MatchLocalSubmitTurnCommand.Create(match, points, botSubmit: false, []).Enqueue();
        await MatchLocalSubmitTurnCommand.Create(match, pointsOfBot, botSubmit: true, []).Enqueue();
    }

    /// <summary>Gives the player a name, an avatar, and further avatars to choose from.</summary>
    public static void SignIn()
    {
        ServiceLocator.Social.Profiles.Init(new InitSocialResult
        {
            Me = new PlayerProfile { PlayerId = GameState.Player.Id, ScreenName = MyName, AvatarUrl = "Avatar:fox" },
            RawResponse = new()
            {
                ["AvatarOptions"] = new List<object?>
                {
                    "fox", "cat-face", "dog-face", "panda", "bear", "koala", "lion", "tiger-face", "rabbit-face", "hamster", "frog", "owl",
                    "penguin", "unicorn", "alien", "robot", "ghost", "ninja", "astronaut", "prince", "princess", "woman", "man", "girl-light",
                },
            },
        });
    }

    public void Dispose()
    {
        // Destroyed first, because screens still access the game while they are being destroyed.
        _game.Do(() => SceneBindings.Instance.Live()?.SceneObject.Destroy());

        // Unsubscribes from AppDomain.UnhandledException, which would keep every game in memory.
        _game.Do(static () => ServiceLocator.BugSnag.TearDown());
        _game.Dispose();
    }

    private static EntityTemplateManager Load(ContentSet? content)
    {
        var manager = new EntityTemplateManager();
        if (content is null)
        {
            manager.Open(Directory.EnumerateFiles(CompiledContent.NetworkFolder, "GameData-*.bin", SearchOption.AllDirectories).MaxBy(File.GetLastWriteTimeUtc)
                ?? throw new FileNotFoundException("The content is not compiled."));
        }
        else
        {
            manager.InitFromContentLibrary(content);
        }

        return manager;
    }

    private static void OpenStore()
    {
        var store = new EditorIAPManager();
        ServiceLocator.IapManager = store;
        store.Init().WrapErrors();
        store.CompleteLoading();
    }

    private static void MakePlayer()
    {
        var cloud = new MemorySaveStateManager(new Dictionary<string, byte[]>(), Version, ServiceLocator.Time);
        var started = ServiceLocator.SimulationManager.Init(PlayerId, Version, cloud).GetAwaiter().GetResult();
        var player = GameState.Player = started.PlayerState ?? throw new InvalidOperationException($"The sample player can't be made: {started.ErrorMessage}");
        GameState.RawInstrumentationConfiguration = "{}";
        GameState.RawAdPlatformConfiguration = GameApp.Current.ReadText("ad_configuration")!;
        player.InitializeExperiments();
        ServiceLocator.CollectionLevelManager.Init(player, GameTime.Now);
        ServiceLocator.Task.Init();
    }

    /// <summary>Shows a banner advert below the game. Screens that are already open make space for it when it settles.</summary>
    internal async Task PlaceAdvert()
    {
        if (_extras.HasFlag(SampleExtras.Advert))
        {
            if (MainAdBanner.Instance is null)
            {
                GameState.HasVerifiedSubscriptionStatus = true;
                var tuning = GameState.Player.AdBarTuning!;
                tuning.MinSecondsSinceAppStart = 0;
                tuning.Feature!.Requirements.Unlock.Clear();
                await MainAdBanner.Create();
                await Touch.Wait(0.1);
            }

            MainAdBanner.Instance!.Settle();
        }
    }

    private void GiveExperience()
    {
        int factor = _extras.HasFlag(SampleExtras.Riches) ? 3207 : 1;
        foreach (var (resource, amount) in new[] { (KnownETs.Gems, 385 * factor), (KnownETs.Xp, 5200), (KnownETs.ResourceSwap, 4 * factor) })
        {
            GameState.Player.GrantResource(resource, amount, GameTime.Now, new GrantContext(GrantContextType.Admin));
        }
    }
}
