namespace Studio.Game;

public static partial class ServiceLocator
{
    /// <summary>
    /// Makes the managers that a load needs first, all anew at each start of the game. The order counts: a manager may use
    /// those above it.
    /// </summary>
    public static void Bootstrap()
    {
        ViewEvents = new ViewEventBus();
        S3Manager = new DummyS3Manager();
        S3Manager.Init();
        Preferences = new PlayerPreferencesManager();
        Haptics = new HapticsManager();
        Haptics.Init();
        Sound = new SoundManager();
        Sound.Init();
        Requests = new HttpRequestManager();
        Time = new TimeManager();
        SimulationManager = new LocalSimulationManager();
        GlobalEntityTemplateManager = new EntityTemplateManager();
        LocalizationManager = new LocalizationManager();
        Analytics = new AnalyticsManager();
        Unsubscribe();
        Subscribe();
    }

    public static void Subscribe() => RemoteConfigUpdatedViewEvent.Subscribe(OnRemoteConfigUpdated);

    public static void Unsubscribe() => RemoteConfigUpdatedViewEvent.Unsubscribe(OnRemoteConfigUpdated);

    /// <summary>Releases what holds outside callbacks or promises. Doing it twice does no harm.</summary>
    public static void TearDown()
    {
        LevelManager.TearDown();
        GameApp.Current.Services.Get<SoundManager>()?.TearDown();
    }

    /// <summary>Levels may be tuned by the remote configuration, so they are set up again at their next use.</summary>
    private static void OnRemoteConfigUpdated(ViewEvent evt) => LevelManager.TearDown();
}
