using Studio.Engine;

namespace Studio.Game;

/// <summary>The component that lives as long as the game. It starts the game, runs its work in every frame, and ends or restarts it.</summary>
public sealed partial class MainGame : Component
{
    private const string Layout = "UI/Main";

    /// <summary>The game restarts after running for 6.5 days.</summary>
    private const double MaxLifeTimeSeconds = 561600;

    private static readonly Logger _log = Logger.For<MainGame>();

    public MainLoadingScreen LoadingScreen = null!;
    public PanicPopup PanicPopup = null!;
    public PanicPopup? NewVersionPopup;
    public PanicPopup SessionPanicPopup = null!;

    private readonly FPSTracker _fpsTracker = new();
    private double _startTime = -1;

    /// <summary>The instance of the running game. In a game without a screen, it only stores a panic.</summary>
    public static MainGame Instance => GameApp.Current.Services.Own<MainGame>();

    /// <summary>True if loading has succeeded, but the home scene isn't loaded yet.</summary>
    public bool ExecutorJustCompleted { get; private set; }

    /// <summary>Starts slow preparations that don't need a game on other threads, while the window opens.</summary>
    public static void Prepare()
    {
        LayoutTypes.Prepare(typeof(MainGame).Assembly);
        Task.Run(() => BuildSettings.Default);
        Task.Run(() => FontLibrary.Default.Find("Nunito_900Black"));
    }

    /// <summary>Opens the game's scene, which then starts the game.</summary>
    public static MainGame Open()
    {
        var scene = SceneBindings.Create();
        var game = EngineApp.Current.Layouts.Create<MainGame>(Layout);

        // The loading screen is below the dialogs, which can also open during loading.
        game.LoadingScreen.SceneObject.SetParent(scene.UI.Root);
        game.LoadingScreen.SceneObject.SiblingIndex = scene.UI.DialogCanvas.Parent!.SiblingIndex;
        return game;
    }

    public void GoToStore() => App.Host.OpenUrl(GameConstants.AndroidAppUrl);

    /// <summary>Disables the component if there is no game, for example when only the layout is previewed.</summary>
    protected override void Awake()
    {
        Enabled = GameApp.CurrentOrNull is not null;
        GameApp.CurrentOrNull?.Services.Set(this);
    }

    protected override void Start()
    {
        GameState.LoadComplete = GameState.IsRestarting = false;
        SessionManager.Init();
        LogSpooler.Init();
        ServiceLocator.DeepLinkManager.ShutDown();
        ServiceLocator.DeepLinkManager = new DeepLinkManager();
        ServiceLocator.DeepLinkManager.Init();
        _startTime = App.Clock.RealTime;
        GameState.SessionId = Guid.NewGuid().ToString();
        GameState.TraceMode = 1;
        Trace.Init();
        Trace.Log("Session Start");
        LocaleUtils.FixCultureInfoBugs();
        GameState.ApplicationStartTime = App.Clock.UtcNow;
        App.HostEventReceived += HandleHostEvent;
        BeginLoad().WrapErrors();
    }

    protected override void OnDestroy()
    {
        App.HostEventReceived -= HandleHostEvent;

        // The game itself may already have ended.
        if (GameApp.CurrentOrNull is not null)
        {
            ServiceLocator.TearDown();
        }
    }

    /// <summary>Runs the steps of the start. Only one step begins per frame, so frames run as fast as possible until loading has finished.</summary>
    private async Task BeginLoad()
    {
        App.IsBusy = true;
        bool successful = await LoadingScreen.BeginLoad(isFakeLoad: false);
        _log.Info($"Load sequence completed - successful? {successful}");
        GameState.LoadComplete = true;
        App.IsBusy = false;
        ExecutorJustCompleted = successful;
    }

    private async Task LoadHomeScene()
    {
        try
        {
            await ShowHomeScene();
        }
        finally
        {
            LoadingScreen.Live()?.Leave();
        }

        // The old schedule was for a player who stays away. If the game has started in the background, the player still is.
        if (!App.IsPaused)
        {
            ServiceLocator.LocalNotifs.ClearAllScheduledLocalNotifs();
        }

        if (GameState.Player.GetExperimentVariant("app_open_ads", 0) == AppOpenAdverts.AtStart)
        {
            await AppOpenAdverts.ShowInterstitial(AppOpenAdverts.AtStart, null);
        }
    }

    private static async Task ShowHomeScene()
    {
        // Lets the loading screen show its full progress bar before the home scene is loaded.
        await EngineApp.Current.Waits.EndOfFrame();
        if (GameState.Player.GrantsDue.Count > 0)
        {
            await GiveGrantsDueCommand.Create().Enqueue();
        }

        // Prepares the feature bar, so that the home screen has all its buttons when it appears.
        await ServiceLocator.LTO.StartWhatIsDue();
        await (GameState.FeatureBar?.Prepare() ?? Task.CompletedTask);
        ShopManager.TellUsedCodes().WrapErrors();
        await GameState.Player.FreecashCheck();
        await ServiceLocator.UI.LoadScene(UIManager.MainScene, null, doFade: true);
    }
}
