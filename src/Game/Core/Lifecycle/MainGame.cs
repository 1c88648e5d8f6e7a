using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// The one behaviour that lives as long as the game: starts it, keeps it going from frame to frame, and ends or restarts it.
/// </summary>
public sealed partial class MainGame : Component
{
    private const string Layout = "UI/Main";

    /// <summary>After so long a run, 6.5 days, the game starts afresh.</summary>
    private const double MaxLifeTimeSeconds = 561600;

    private static readonly Logger _log = Logger.For<MainGame>();

    public MainLoadingScreen LoadingScreen = null!;
    public PanicPopup PanicPopup = null!;
    public PanicPopup? NewVersionPopup;
    public PanicPopup SessionPanicPopup = null!;

    private readonly FPSTracker _fpsTracker = new();
    private double _startTime = -1;

    /// <summary>The running game's; without a screen one that only remembers a panic.</summary>
    public static MainGame Instance => GameApp.Current.Services.Own<MainGame>();

    /// <summary>The load has succeeded, and the home scene is still to come.</summary>
    public bool ExecutorJustCompleted { get; private set; }

    /// <summary>Begins what takes long and needs no game yet, on other threads: it goes on while the window opens.</summary>
    public static void Prepare()
    {
        LayoutTypes.Prepare(typeof(MainGame).Assembly);
        Task.Run(() => BuildSettings.Default);
        Task.Run(() => FontLibrary.Default.Find("Nunito_900Black"));
    }

    /// <summary>Opens the game's scene, which starts the game.</summary>
    public static MainGame Open()
    {
        var scene = SceneBindings.Create();
        var game = EngineApp.Current.Layouts.Create<MainGame>(Layout);

        // Dialogs come during the load too, above its screen.
        game.LoadingScreen.SceneObject.SetParent(scene.UI.Root);
        game.LoadingScreen.SceneObject.SiblingIndex = scene.UI.DialogCanvas.Parent!.SiblingIndex;
        return game;
    }

    public void GoToStore() => App.Host.OpenUrl(GameConstants.AndroidAppUrl);

    /// <summary>Where no game runs, as when only the layout is looked at, there is nothing to start.</summary>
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

        // The game itself may have ended already.
        if (GameApp.CurrentOrNull is not null)
        {
            ServiceLocator.TearDown();
        }
    }

    /// <summary>Steps begin one per frame, so frames come as fast as they can until the game stands.</summary>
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

        if (GameState.Player.GetExperimentVariant("app_open_ads", 0) == AppOpenAdverts.AtStart)
        {
            await AppOpenAdverts.ShowInterstitial(AppOpenAdverts.AtStart, null);
        }
    }

    private static async Task ShowHomeScene()
    {
        // The loading screen shows that all is done before it has to wait for home.
        await EngineApp.Current.Waits.EndOfFrame();
        if (GameState.Player.GrantsDue.Count > 0)
        {
            await GiveGrantsDueCommand.Create().Enqueue();
        }

        // Home has its buttons when it is first seen.
        await ServiceLocator.LTO.StartWhatIsDue();
        await (GameState.FeatureBar?.Prepare() ?? Task.CompletedTask);
        ShopManager.TellUsedCodes().WrapErrors();
        await GameState.Player.FreecashCheck();
        await ServiceLocator.UI.LoadScene(UIManager.MainScene, null, doFade: true);
    }
}
