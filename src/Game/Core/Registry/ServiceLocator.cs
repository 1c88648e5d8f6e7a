/*
 * Gives static access to the managers of whichever game is current, since each property goes
 * through GameApp.Current.Services on every read. There are two lifetimes: Get and Set work on
 * managers that are replaced at each start, while Own returns those that survive a restart.
 * Bootstrap begins a new start and then initializes some managers in a fixed order, and TearDown
 * ends their subscriptions. Don't keep a manager obtained through Get in a long-lived field,
 * because after a restart it would belong to the previous start.
 */
namespace Studio.Game;

/// <summary>
/// The long-lived managers of the current game. Each is created on first use, so none is ever null. Managers whose start step hasn't run yet have no
/// data.
/// </summary>
public static partial class ServiceLocator
{
    // Basics
    public static HttpRequestManager Requests { get => Get<HttpRequestManager>(static () => new(GameApp.Current.Web)); set => Set(value); }
    public static TimeManager Time { get => Get<TimeManager>(); set => Set(value); }
    /// <summary>
    /// An interface can't satisfy the new() constraint of the short Get, so the factory names the
    /// class to use when nothing else has been set. The other interface properties here follow the
    /// same rule.
    /// </summary>
    public static ISimulationManager SimulationManager { get => Get<ISimulationManager>(static () => new LocalSimulationManager()); set => Set(value); }
    public static ViewEventBus ViewEvents { get => Get<ViewEventBus>(); set => Set(value); }
    public static EntityTemplateManager GlobalEntityTemplateManager { get => Get<EntityTemplateManager>(); set => Set(value); }
    public static AssetManager AssetManager { get => Get<AssetManager>(); set => Set(value); }
    public static ImageCache ImageCache { get => Get<ImageCache>(); set => Set(value); }
    /// <summary>
    /// Unless another implementation is set, this is the dummy one. Bootstrap calls Init on
    /// whatever is in place at that moment, so an implementation set later has to be initialized by
    /// whoever sets it.
    /// </summary>
    public static IS3Manager S3Manager { get => Get<IS3Manager>(static () => new DummyS3Manager()); set => Set(value); }
    public static ManifestManager Manifest { get => Get<ManifestManager>(); set => Set(value); }
    /// <summary>
    /// After "new", the name means the class and not this property, because C# looks only for types
    /// there.
    /// </summary>
    public static ILocalizationManager LocalizationManager { get => Get<ILocalizationManager>(static () => new LocalizationManager()); set => Set(value); }
    public static FontManager Fonts { get => Get<FontManager>(); set => Set(value); }
    /// <summary>
    /// Passing a factory avoids the new() constraint, so the class needs only a constructor that
    /// can be called from here without arguments.
    /// </summary>
    public static RemoteConfigurationManager RemoteConfiguration { get => Get<RemoteConfigurationManager>(static () => new()); set => Set(value); }
    public static UniversalGameConfigurationManager UniversalGameConfiguration { get => Get<UniversalGameConfigurationManager>(); set => Set(value); }
    public static GlobalExperimentManager GlobalExperimentManager { get => Get<GlobalExperimentManager>(); set => Set(value); }
    public static ProductCatalogManager ProductCatalog { get => Get<ProductCatalogManager>(); set => Set(value); }
    /// <summary>
    /// Bootstrap initializes it before the sound, the haptics and the shop. TearDown calls its
    /// OnDestroy before it ends the adverts, teams and social managers.
    /// </summary>
    public static UIManager UI { get => Get<UIManager>(); set => Set(value); }
    public static SoundManager Sound { get => Get<SoundManager>(); set => Set(value); }
    public static PlayerPreferencesManager Preferences { get => Get<PlayerPreferencesManager>(); set => Set(value); }
    public static HapticsManager Haptics { get => Get<HapticsManager>(); set => Set(value); }
    public static LocalNotifManager LocalNotifs { get => Get<LocalNotifManager>(static () => new()); set => Set(value); }
    /// <summary>
    /// Read through Own, so it outlives a restart. The setter therefore calls Services.Set
    /// directly: the helper Set writes the managers of the current start, and the getter doesn't
    /// read from those.
    /// </summary>
    public static DeepLinkManager DeepLinkManager { get => Own<DeepLinkManager>(); set => Services.Set(value); }
    public static IMailComposer Mail { get => Get<IMailComposer>(static () => new MailProgram()); set => Set(value); }
    public static AdminManager Admin => Own<AdminManager>();

    // Rules used by commands
    public static RequirementManager Requirements => Own<RequirementManager>();
    /// <summary>
    /// Has no setter, like the other rule managers read through Own, so code that uses this class
    /// can't swap it.
    /// </summary>
    public static GrantManager Grants => Own<GrantManager>();
    /// <summary>
    /// The object survives restarts, so its levels have to be reset explicitly. TearDown does that
    /// at the end of a game, and OnRemoteConfigUpdated does it when a new configuration may have
    /// changed them.
    /// </summary>
    public static LevelManager LevelManager => Own<LevelManager>();
    public static ResourceConversionManager ResourceConversion => Own<ResourceConversionManager>();
    /// <summary>
    /// Unlike the rule managers around it, this one is read through Get and so starts afresh with
    /// each start of the game.
    /// </summary>
    public static RegeneratingResourceManager RegeneratingResourceManager { get => Get<RegeneratingResourceManager>(); set => Set(value); }
    public static FeatureManager Features { get => Get<FeatureManager>(); set => Set(value); }
    public static ViewRequirementsManager ViewRequirements => Own<ViewRequirementsManager>();

    // Services
    public static UserAccountManager UserAccountManager { get => Get<UserAccountManager>(); set => Set(value); }
    public static StorageManager StorageManager { get => Get<StorageManager>(); set => Set(value); }
    public static SocialManager Social { get => Get<SocialManager>(); set => Set(value); }
    public static LinkManager LinkManager { get => Get<LinkManager>(); set => Set(value); }
    public static PromoCodeManager PromotionCodeManager { get => Get<PromoCodeManager>(); set => Set(value); }
    public static FirebaseApp Firebase { get => Get<FirebaseApp>(); set => Set(value); }

    // Adverts and statistics
    public static AdMediationManager Ads { get => Get<AdMediationManager>(); set => Set(value); }
    public static AdLadderManager AdLadders { get => Get<AdLadderManager>(); set => Set(value); }
    public static ComplianceManager Compliance { get => Get<ComplianceManager>(); set => Set(value); }
    public static AnalyticsManager Analytics { get => Get<AnalyticsManager>(); set => Set(value); }
    public static AdjustManager Adjust { get => Get<AdjustManager>(); set => Set(value); }
    /// <summary>
    /// The first manager that Bootstrap initializes, directly after BeginStart, and one of the last
    /// that TearDown ends. Keep new start steps after its Init if their failures should find it
    /// initialized.
    /// </summary>
    public static BugSnagManager BugSnag { get => Get<BugSnagManager>(); set => Set(value); }
    public static RewardedPlayManager RewardedPlay { get => Get<RewardedPlayManager>(); set => Set(value); }

    // Matches
    public static ZomperGameManager Zomper => Get<ZomperGameManager>();
    public static GameMatchManager Matches { get => Get<GameMatchManager>(); set => Set(value); }
    public static GameStakesManager GameStakes { get => Get<GameStakesManager>(); set => Set(value); }
    public static SuggestedMatchManager SuggestedMatchManager { get => Get<SuggestedMatchManager>(); set => Set(value); }
    public static FeatureHardBotManager FeatureHardBotManager { get => Get<FeatureHardBotManager>(); set => Set(value); }

    // Words
    public static LetrixManager LetrixManager { get => Get<LetrixManager>(); set => Set(value); }
    /// <summary>
    /// The last manager that Bootstrap initializes, just before it subscribes to updates of the
    /// remote configuration.
    /// </summary>
    public static DAWGManager DawgManager { get => Get<DAWGManager>(static () => new()); set => Set(value); }
    public static ILevelDataManager LevelData { get => Get<ILevelDataManager>(static () => new LevelDataManager()); set => Set(value); }

    // People
    public static GameProfileManager GameProfileManager { get => Get<GameProfileManager>(); set => Set(value); }
    public static GameLeaderboardManager GameLeaderboard { get => Get<GameLeaderboardManager>(); set => Set(value); }
    public static GameLeagueManager Leagues { get => Get<GameLeagueManager>(); set => Set(value); }
    public static GameTeamManager Teams { get => Get<GameTeamManager>(); set => Set(value); }
    public static GameChatManager Chat { get => Get<GameChatManager>(); set => Set(value); }
    public static PersonalInviteLinkManager PersonalInviteLinkManager { get => Get<PersonalInviteLinkManager>(); set => Set(value); }

    // Events
    public static GameEventManager Events { get => Get<GameEventManager>(); set => Set(value); }
    public static WeekEventManager WeekEvents { get => Get<WeekEventManager>(); set => Set(value); }
    public static TeamEventManager TeamEventManager { get => Get<TeamEventManager>(); set => Set(value); }
    public static DailyLeaderboardManager DailyLeaderboardManager { get => Get<DailyLeaderboardManager>(); set => Set(value); }
    public static HighScoreEventManager HighScoreEventManager { get => Get<HighScoreEventManager>(); set => Set(value); }
    public static TotalScoreEventManager TotalScoreEventManager { get => Get<TotalScoreEventManager>(); set => Set(value); }
    public static RankingChallengeManager RankingChallenge { get => Get<RankingChallengeManager>(); set => Set(value); }

    // Shop
    public static ShopManager ShopManager { get => Get<ShopManager>(); set => Set(value); }
    /// <summary>
    /// Bootstrap calls PreInit on the instance in place at that moment, early in the start and
    /// before the shop is initialized. An implementation set afterwards doesn't get that call from
    /// Bootstrap.
    /// </summary>
    public static IIAPManager IapManager { get => Get<IIAPManager>(static () => new AndroidIAPManager()); set => Set(value); }
    public static PurchaseFlow Purchases { get => Get<PurchaseFlow>(); set => Set(value); }
    public static ForcedOfferManager ForcedOfferManager { get => Get<ForcedOfferManager>(); set => Set(value); }
    public static LTOManager LTO { get => Get<LTOManager>(); set => Set(value); }
    public static ProgressiveIapManager ProgressiveIap { get => Get<ProgressiveIapManager>(); set => Set(value); }
    /// <summary>
    /// Reading the property creates the manager if there is none, so the CleanUp call in TearDown
    /// can run on a new, empty one. CleanUp must therefore cope with a manager that was never used,
    /// as must the other teardown methods.
    /// </summary>
    public static MegaRewardsManager MegaRewards { get => Get<MegaRewardsManager>(); set => Set(value); }

    // Other features
    public static AchievementsManager Achievements { get => Get<AchievementsManager>(); set => Set(value); }
    public static SeasonalAchievementsManager SeasonalAchievements { get => Get<SeasonalAchievementsManager>(); set => Set(value); }
    public static AlbumEventManager AlbumEventManager { get => Get<AlbumEventManager>(); set => Set(value); }
    public static CollectionLevelManager CollectionLevelManager { get => Get<CollectionLevelManager>(); set => Set(value); }
    public static DailyChallengeManager DailyChallengeManager { get => Get<DailyChallengeManager>(); set => Set(value); }
    public static DuelJourneyManager DuelJourney { get => Get<DuelJourneyManager>(); set => Set(value); }
    public static FtueUnlockingFeaturesManager FtueUnlockingFeaturesManager { get => Get<FtueUnlockingFeaturesManager>(); set => Set(value); }
    public static MOTDManager MOTDs { get => Get<MOTDManager>(); set => Set(value); }
    public static PickPrizeManager PickPrize { get => Get<PickPrizeManager>(); set => Set(value); }
    public static PiggyBankManager PiggyBank { get => Get<PiggyBankManager>(); set => Set(value); }
    public static PlayOffsManager PlayOffs { get => Get<PlayOffsManager>(); set => Set(value); }
    public static RaceModeManager RaceMode { get => Get<RaceModeManager>(); set => Set(value); }
    public static IRateAppManager RateApp { get => Get<IRateAppManager>(static () => new AndroidRateAppManager()); set => Set(value); }
    /// <summary>
    /// Inside this class the plain name Task means this property and not the .NET type. Code in any
    /// part of the class that needs a static member such as Task.CompletedTask has to write the
    /// full type name.
    /// </summary>
    public static TaskManager Task { get => Get<TaskManager>(); set => Set(value); }
    public static TempleManager Temple { get => Get<TempleManager>(); set => Set(value); }
    public static UXScriptManager UXScripts { get => Get<UXScriptManager>(); set => Set(value); }
    public static WinStreakLadderManager WinStreakLadder { get => Get<WinStreakLadderManager>(); set => Set(value); }
    public static XPromoManager XPromo { get => Get<XPromoManager>(); set => Set(value); }
    public static ZomperSeasonsManager ZomperSeasons { get => Get<ZomperSeasonsManager>(); set => Set(value); }

    /// <summary>
    /// Looked up on each access and not stored, so that several games can run in one process, each
    /// with its own managers. It needs a current game: code that runs without one can't use the
    /// locator.
    /// </summary>
    private static ServiceSlots Services => GameApp.Current.Services;

    /// <summary>
    /// Forwards to the overload below with a factory that calls the public parameterless
    /// constructor. The static lambda captures nothing, so reading a property needs no new closure.
    /// </summary>
    private static T Get<T>() where T : class, new() => Get(static () => new T());

    /// <summary>Returns a manager that is replaced at each start of the game.</summary>
    private static T Get<T>(Func<T> make) where T : class => Services.OfStart(make);

    /// <summary>
    /// T is inferred from the declared type of the property's value, not from the object's class.
    /// For example, assigning an AndroidIAPManager to IapManager calls Set with IIAPManager, the
    /// same type that its getter asks for. Keep the types of getter and setter equal, or a value
    /// that was set may not be the one that is read.
    /// </summary>
    private static void Set<T>(T service) where T : class => Services.SetOfStart(service);

    /// <summary>Returns a manager that survives restarts of the game.</summary>
    private static T Own<T>() where T : class, new() => Services.Own<T>();
}
