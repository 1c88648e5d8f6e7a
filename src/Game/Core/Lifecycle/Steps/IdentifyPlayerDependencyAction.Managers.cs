/*
 * Turns a loaded record into a running game: SetUp puts the player in GameState, prepares the
 * record, and then initializes the managers in two groups. Execute calls it only after the
 * account, the storage and the record are ready. The sequence awaits nothing, so KeepMoving is
 * called between its blocks.
 */
namespace Studio.Game;

/// <summary>Creates the managers that need the player's record.</summary>
public sealed partial class IdentifyPlayerDependencyAction
{
    private static void SetUp(Player player, UserAccountManager accounts, string version)
    {
        var environment = Environment.Current;
        KeepMoving();
        // Set before the managers start, because the Init calls without parameters aren't handed
        // the player.
        GameState.Player = player;
        player.CurrentEnvironment = environment;
        // A record without subscriptions gets a new state, so that the Init call below has an
        // object to work on.
        player.Subscriptions ??= new SubscriptionState();
        player.InitializeExperiments();
        player.Subscriptions.Init(player);
        player.BeginSession();
        StoredTimes.MendWhenSure(player).WrapErrors();
        KeepMoving();
        ServiceLocator.RemoteConfiguration.LoadPellomarExperiments(player);
        ServiceLocator.RemoteConfiguration.OnPlayerLoaded();
        player.AssertAllResourceInitialValues();
        // A missing token becomes an empty string. The same two values go to the promotion codes
        // and to the link manager.
        string game = accounts.GameSessionToken ?? "";
        string user = accounts.UserSessionToken ?? "";
        ServiceLocator.PromotionCodeManager.Init(environment.AppId, game, user, version, environment.DeviceId);
        KeepMoving();
        InitFirstManagers();
        KeepMoving();
        // GameAccount isn't null here, because Execute has stored it and read its id before
        // calling SetUp.
        Trace.Configure(environment.AppId, GameState.GameAccount!.GameAccountId, version, GameState.TraceMode, null);
        ServiceLocator.MOTDs.OnPlayerLoaded();
        ServiceLocator.XPromo.OnPlayerLoaded();
        ServiceLocator.AdLadders.Init(player);
        ServiceLocator.CollectionLevelManager.Init(player, GameTime.Now);
        KeepMoving();
        InitOtherManagers();
        KeepMoving();
        environment.GetAndroidAppSetId();
        ServiceLocator.LinkManager.Init(
            environment.AppId, game, user, version, environment.DeviceId, environment.DeviceLanguageApproximate, ServiceLocator.Time);
        GameApp.Current.Services.Own<ReceivedInvitation>().Report();
    }

    /// <summary>Keeps the die on the loading screen rolling, since all this work happens in one frame.</summary>
    private static void KeepMoving() => GameApp.Current.Engine?.KeepMoving();

    /// <summary>
    /// These start before Trace is configured and before the MOTDs and XPromo are told of the
    /// player.
    /// </summary>
    private static void InitFirstManagers()
    {
        ServiceLocator.UXScripts.Init();
        ServiceLocator.Achievements.Init();
        ServiceLocator.PiggyBank.Init();
        ServiceLocator.SeasonalAchievements.Init();
        ServiceLocator.TeamEventManager.Init();
        ServiceLocator.Task.Init();
        ServiceLocator.LTO.Init();
    }

    /// <summary>
    /// These start only after the ad ladders and the collection levels have been given the player.
    /// </summary>
    private static void InitOtherManagers()
    {
        ServiceLocator.RegeneratingResourceManager.Init();
        ServiceLocator.HighScoreEventManager.Init();
        ServiceLocator.RankingChallenge.Init();
        ServiceLocator.TotalScoreEventManager.Init();
        ServiceLocator.DailyLeaderboardManager.Init();
        ServiceLocator.FeatureHardBotManager.Init();
        ServiceLocator.LetrixManager.Init();
        ServiceLocator.LevelData.Init(LevelDataManager.PublishedVersion);
    }
}
