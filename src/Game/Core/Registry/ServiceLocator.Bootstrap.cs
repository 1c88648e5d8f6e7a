namespace Studio.Game;

public static partial class ServiceLocator
{
    /// <summary>
    /// Makes the managers that a load needs first, all anew at each start of the game. The order counts: a manager may use
    /// those above it.
    /// </summary>
    public static void Bootstrap()
    {
        Compliance = new ComplianceManager();
        RateApp = new AndroidRateAppManager();
        IapManager = new AndroidIAPManager();
        MegaRewards = new MegaRewardsManager();
        ViewEvents = new ViewEventBus();
        IapManager.PreInit();
        (Adjust = new AdjustManager()).Init();
        (S3Manager = new DummyS3Manager()).Init();
        (UI = new UIManager()).Init();
        AssetManager = new AssetManager();
        ImageCache = new ImageCache();
        Preferences = new PlayerPreferencesManager();
        (Sound = new SoundManager()).Init();
        Requests = new HttpRequestManager(GameApp.Current.Web);
        (Haptics = new HapticsManager()).Init();
        Time = new TimeManager();
        MOTDs = new MOTDManager();
        AdLadders = new AdLadderManager();
        SimulationManager = new LocalSimulationManager();
        GlobalEntityTemplateManager = new EntityTemplateManager();
        (ShopManager = new ShopManager()).Init();
        Purchases = new PurchaseFlow();
        GameLeaderboard = new GameLeaderboardManager();
        GameProfileManager = new GameProfileManager();
        LocalizationManager = new LocalizationManager();
        Fonts = new FontManager();
        (Analytics = new AnalyticsManager()).Init();
        ProgressiveIap = new ProgressiveIapManager();
        BootstrapFeatures();
        Unsubscribe();
        Subscribe();
    }

    public static void Subscribe() => RemoteConfigUpdatedViewEvent.Subscribe(OnRemoteConfigUpdated);

    public static void Unsubscribe() => RemoteConfigUpdatedViewEvent.Unsubscribe(OnRemoteConfigUpdated);

    /// <summary>Releases what holds outside callbacks or promises. Doing it twice does no harm.</summary>
    public static void TearDown()
    {
        UpdateManager.Instance.Clear();
        ResourceWidgets.Current?.EndFlights();
        UI?.OnDestroy();
        Ads?.TearDown();
        Ads = null!;
        Teams?.OnDestroy();
        Social?.TearDown();
        UserAccountManager?.TearDown();
        LevelManager.TearDown();
        Sound?.TearDown();
        Compliance?.TearDown();
        MegaRewards?.CleanUp();
    }

    /// <summary>The managers of single features.</summary>
    private static void BootstrapFeatures()
    {
        (DawgManager = new DAWGManager()).Init();
        SuggestedMatchManager = new SuggestedMatchManager();
        DailyChallengeManager = new DailyChallengeManager();
        PersonalInviteLinkManager = new PersonalInviteLinkManager();
        DuelJourney = new DuelJourneyManager();
        PlayOffs = new PlayOffsManager();
        ZomperSeasons = new ZomperSeasonsManager();
        FtueUnlockingFeaturesManager = new FtueUnlockingFeaturesManager();
        PickPrize = new PickPrizeManager();
        Temple = new TempleManager();
        RaceMode = new RaceModeManager();
        AlbumEventManager = new AlbumEventManager();
        WinStreakLadder = new WinStreakLadderManager();
        ForcedOfferManager = new ForcedOfferManager();
    }

    /// <summary>Levels may be tuned by the remote configuration, so they are set up again at their next use.</summary>
    private static void OnRemoteConfigUpdated(ViewEvent evt)
    {
        Ads?.OnPlayerExperimentsLoaded();
        LevelManager.TearDown();
    }
}
