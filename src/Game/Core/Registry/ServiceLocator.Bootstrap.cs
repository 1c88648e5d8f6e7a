namespace Studio.Game;

public static partial class ServiceLocator
{
    /// <summary>Replaces all managers at the start of the game, and initializes those that the first steps need.</summary>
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

    /// <summary>Ends subscriptions and pending promises of the managers. Calling it twice does no harm.</summary>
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

    /// <summary>Resets the levels, because the remote configuration may change them. They are initialized again at their next use.</summary>
    private static void OnRemoteConfigUpdated(ViewEvent evt)
    {
        Ads.OnPlayerExperimentsLoaded();
        LevelManager.TearDown();
    }
}
