namespace Studio.Game;

public static partial class ServiceLocator
{
    /// <summary>Begins with new managers, as each start of the game does, and prepares those that its first steps need.</summary>
    public static void Bootstrap()
    {
        Services.BeginStart();
        BugSnag.Init();
        IapManager.PreInit();
        Adjust.Init();
        S3Manager.Init();
        UI.Init();
        Sound.Init();
        Haptics.Init();
        ShopManager.Init();
        Analytics.Init();
        DawgManager.Init();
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
        UI.OnDestroy();
        Ads.TearDown();
        Teams.OnDestroy();
        Social.TearDown();
        UserAccountManager.TearDown();
        LevelManager.TearDown();
        Sound.TearDown();
        Compliance.TearDown();
        Adjust.TearDown();
        BugSnag.TearDown();
        MegaRewards.CleanUp();
    }

    /// <summary>Levels may be tuned by the remote configuration, so they are set up again at their next use.</summary>
    private static void OnRemoteConfigUpdated(ViewEvent evt)
    {
        Ads.OnPlayerExperimentsLoaded();
        LevelManager.TearDown();
    }
}
