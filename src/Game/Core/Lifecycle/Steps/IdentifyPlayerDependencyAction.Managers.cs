namespace Studio.Game;

/// <summary>What is made once the player's record is there.</summary>
public sealed partial class IdentifyPlayerDependencyAction
{
    private static void SetUp(Player player, UserAccountManager accounts, string version)
    {
        var environment = Environment.Current;
        LogSpooler.LoadStorageLink("").WrapErrors();
        GameState.Player = player;
        player.CurrentEnvironment = environment;
        player.Subscriptions ??= new SubscriptionState();
        player.InitializeExperiments();
        player.Subscriptions.Init(player);
        player.BeginSession();
        ServiceLocator.RemoteConfiguration.LoadPellomarExperiments(player);
        ServiceLocator.RemoteConfiguration.OnPlayerLoaded();
        player.AssertAllResourceInitialValues();
        string game = accounts.GameSessionToken ?? "";
        string user = accounts.UserSessionToken ?? "";
        ServiceLocator.PromotionCodeManager = new PromoCodeManager();
        ServiceLocator.PromotionCodeManager.Init(environment.AppId, game, user, version, environment.DeviceId);
        MakeFirstManagers();
        Trace.Configure(environment.AppId, GameState.GameAccount!.GameAccountId, version, GameState.TraceMode, null);
        ServiceLocator.MOTDs?.OnPlayerLoaded();
        ServiceLocator.XPromo?.OnPlayerLoaded();
        ServiceLocator.AdLadders?.Init(player);
        ServiceLocator.CollectionLevelManager = new CollectionLevelManager();
        ServiceLocator.CollectionLevelManager.Init(player, GameTime.Now);
        MakeOtherManagers();
        BindAdvertisingIdIfAvailable(accounts);
        environment.GetAndroidAppSetId();
        ServiceLocator.LinkManager = new LinkManager();
        ServiceLocator.LinkManager.Init(
            environment.AppId, game, user, version, environment.DeviceId, environment.DeviceLanguageApproximate, ServiceLocator.Time);
        GameApp.Current.Services.Own<ReceivedInvitation>().Report();
    }

    private static void MakeFirstManagers()
    {
        (ServiceLocator.UXScripts = new UXScriptManager()).Init();
        (ServiceLocator.Achievements = new AchievementsManager()).Init();
        (ServiceLocator.PiggyBank = new PiggyBankManager()).Init();
        (ServiceLocator.SeasonalAchievements = new SeasonalAchievementsManager()).Init();
        (ServiceLocator.TeamEventManager = new TeamEventManager()).Init();
        (ServiceLocator.Task = new TaskManager()).Init();
        (ServiceLocator.LTO = new LTOManager()).Init();
    }

    private static void MakeOtherManagers()
    {
        (ServiceLocator.RegeneratingResourceManager = new RegeneratingResourceManager()).Init();
        (ServiceLocator.WeekEvents = new WeekEventManager()).Init();
        (ServiceLocator.HighScoreEventManager = new HighScoreEventManager()).Init();
        (ServiceLocator.RankingChallenge = new RankingChallengeManager()).Init();
        (ServiceLocator.TotalScoreEventManager = new TotalScoreEventManager()).Init();
        (ServiceLocator.DailyLeaderboardManager = new DailyLeaderboardManager()).Init();
        (ServiceLocator.FeatureHardBotManager = new FeatureHardBotManager()).Init();
        (ServiceLocator.LetrixManager = new LetrixManager()).Init();
    }

    private static void BindAdvertisingIdIfAvailable(UserAccountManager accounts)
    {
        string? id = Environment.Current.AdvertisingId;
        if (!string.IsNullOrEmpty(id))
        {
            accounts.BindAdvertisingId(id).WrapErrors();
        }
    }
}
