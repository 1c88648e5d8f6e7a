/*
 * Gives code compile-time numbers for content templates, so it needs no lookup by name through the
 * index. A constant can go straight to ET.Get, which asks the player record; the template database
 * parses an entry on first access and returns the cached object after that. Nothing here checks
 * that the loaded content has an id: if it is missing, GetEntityTemplateById logs an error and
 * returns null, so callers must handle null. Some names share one number, and the numbers follow
 * neither the groups nor the suffixes of the names, so use them for equality and lookup, not for
 * ranges or arithmetic.
 */
namespace Studio.Game;

/// <summary>The ids of entity templates that the code refers to by name. They are defined by the content and never change.</summary>
public static class KnownETs
{
    // Resources and currencies
    public const int Gems = 97070;

    /// <summary>The name for gems in older records and content.</summary>
    public const int Coins = Gems;

    /// <inheritdoc cref="Coins"/>
    public const int PremiumCurrency = Gems;
    public const int ScoreCurrency = 97069;
    public const int Xp = 97077;
    public const int ResourceEventTicket = 97076;
    public const int ResourceCollectionLevel = 97071;
    public const int ResourceTileUpgrade = 97074;
    public const int ResourceSwap = 97075;
    public const int ResourceDecorate = 97081;
    public const int ResourceTemplePickaxe = 128301;
    public const int ResourceSkipIts = 128298;
    public const int ResourceReRollPowerUp = 128511;
    /// <summary>
    /// A different template from FeatureMultiplierPowerUp, 128507. Both are plain int constants, so
    /// the compiler doesn't notice if one is passed for the other.
    /// </summary>
    public const int ResourceMultiplierPowerUp = 128510;
    public const int ResourceUndoPowerUp = 147952;
    /// <summary>
    /// The same number as ResourceSwap, so both names lead to the same template object. A switch
    /// can't have a case for each of them, because the compiler rejects duplicate labels.
    /// </summary>
    public const int Powerup1 = 97075;
    /// <summary>
    /// Equals ResourceEventTicket, so a comparison with 97076 can't tell which of the two names the
    /// caller had in mind.
    /// </summary>
    public const int Powerup2 = 97076;
    /// <summary>
    /// Equals ResourceDecorate. If only one of the two numbers changed, code using the other name
    /// would work on a different template.
    /// </summary>
    public const int Powerup3 = 97081;
    /// <summary>
    /// Equals ResourceSkipIts and lies far from the first three. Powerup1 + 3 would be 97078, which
    /// is ResourceTileSetSandwich, so an id can't be calculated from the number of a power-up.
    /// </summary>
    public const int Powerup4 = 128298;

    // Tile sets and tiles
    public const int ResourceTileSetDefault = 97083;
    public const int ResourceTileSetRainbow = 97073;
    public const int ResourceTileSetFruits = 97082;
    public const int ResourceTileSetSandwich = 97078;
    public const int ResourceTileSetSchool = 97072;
    public const int ResourceTileSetSweets = 97085;
    public const int PremiumTileSet = 97204;
    public const int DefaultYellowTile = 97197;
    /// <summary>
    /// Not the template of ResourceTileSetRainbow, 97073; an id check for one doesn't match the
    /// other.
    /// </summary>
    public const int RainbowTile = 97160;

    // Tuning templates
    public const int GlobalTuningEtid = 97268;
    public const int CollectionLevelTuning = 97263;
    public const int EngagementModDailyGoals = 97361;
    public const int EngagementModTemplePickaxe = 128462;
    public const int EngagementModDeocrationCost = 128461;
    public const int YatzyBoardDefault = 97356;
    /// <summary>
    /// Tuning ids have no fixed distance from the ids of their features: this one is
    /// FeaturePlayOffs + 2, SoloChallengeTuning is FeatureSoloChallenge + 1 and ZomperSeasonsTuning
    /// is FeatureZomperSeasons - 1.
    /// </summary>
    public const int PlayOffsTuning = 164602;
    public const int SoloChallengeTuning = 164655;
    public const int ZomperSeasonsTuning = 164928;
    public const int BotBehaviorProgressionVariant1 = 164779;
    public const int BotBehaviorProgressionVariant2 = 164780;

    // Bot difficulties
    public const int BotDifficultyDefault = 97065;
    /// <summary>
    /// A separate template from VeryHardBotDifficulty, 128296, despite the similar name. Code that
    /// means both must compare with both.
    /// </summary>
    public const int BotDifficultyDjVeryHard = 97068;
    public const int HardBotDifficulty = 128295;
    public const int VeryHardBotDifficulty = 128296;

    // Duel journey
    public const int FeatureDuelJourney = 97116;
    public const int DuelJourneyLocalTuning = 97358;
    public const int DuelJourneyNonPayerTuning = 97357;
    public const int FeatureDJVeryHardBoss = 97075;
    public const int FeatureDJReminderDialog = 97091;

    // Letrix
    public const int FeatureLetrix = 97146;
    public const int LetrixGameBoardLocEasy = 97272;
    public const int LetrixGameBoardLocEasy02 = 97299;
    /// <summary>
    /// Lower than LetrixGameBoardLocEasy02, 97299, so sorting by id doesn't give the order of the
    /// suffixes.
    /// </summary>
    public const int LetrixGameBoardLocEasy03 = 97290;
    public const int LetrixGameBoardLocHard = 97273;
    public const int LetrixGameBoardLocRandom = 97279;
    public const int LetrixPowerupRemove = 97079;
    public const int LetrixPowerupHighlight = 97080;
    /// <summary>
    /// The three Letrix power-ups aren't a closed range: between 97080 and 97084 lie
    /// ResourceDecorate (97081), ResourceTileSetFruits (97082) and ResourceTileSetDefault (97083).
    /// </summary>
    public const int LetrixPowerupShow = 97084;

    // First-time experience
    public const int FtueSoloGame = 97013;
    public const int FtueTilunaGame = 97018;
    public const int FtueLobbyNewGame = 97019;
    public const int RewardedAppFtue = 158354;

    // Shop, catalogues and purchasable products
    public const int MainShopEtid = 97086;
    public const int PremiumCurrencyCatalog = 97087;
    public const int SubscriberGrantList = 97257;
    public const int IapStarterBundle = 97301;
    public const int IapStarterBundle099 = 128405;
    public const int IapLowGemsBundle = 128413;
    public const int AdFreeIapBundle = 97306;
    public const int AdFreeIapBundle02 = 97307;
    public const int AdFreeIapBundle03 = 128412;
    public const int IapVipWeekly01 = 97305;
    /// <summary>
    /// Sorting by id would put monthly (97303) first, then yearly (97304) and weekly (97305), so
    /// the ids say nothing about the length of the period.
    /// </summary>
    public const int IapVipMonthly01 = 97303;
    public const int IapVipYearly01 = 97304;
    public const int IapPrizeWheelNonPayer = 128404;
    public const int IapPrizeWheelPayer = 128403;
    /// <summary>
    /// The suffixes run against the ids: 01 is 128402, 02 is 128400 and 03 is 128399. A range over
    /// them would also catch 128401, which is IapSkipItsOffer.
    /// </summary>
    public const int IapSkipIts01 = 128402;
    public const int IapSkipIts02 = 128400;
    public const int IapSkipIts03 = 128399;
    public const int IapSkipItsOffer = 128401;
    public const int IapRemoveAds = 132650;
    public const int IapRemoveAds02 = 141583;
    public const int IapRemoveAds03 = 141584;
    public const int IapGemBundle01 = 141591;
    public const int IapGemBundle02 = 141593;
    public const int IapSpecialOffer01 = 164942;
    public const int IapSpecialOffer02 = 164943;
    public const int IapSpecialOffer03 = 164944;
    public const int IapSpecialOffer04 = 164945;
    public const int IapSpecialOffer05 = 164946;

    // Advertising
    public const int InterstitialAdEtid = 97089;
    public const int HighCpmInterstitialAdEtid = 97100;
    public const int MainAdBarEtid = 97118;
    public const int VipAdInterstitial = 97095;
    public const int DailyBonusRvLadder = 128460;
    public const int DailyBonusCards = 165229;

    // Prize wheels
    public const int DefaultPrizeWheel = 97009;
    public const int PrizeWheelGameFinished = 97010;
    /// <summary>
    /// Easily confused with IapPrizeWheelNonPayer, 128404, whose name has the same words in another
    /// order. Swapping them compiles and looks up the wrong template.
    /// </summary>
    public const int PrizeWheelIapNonPayer = 128268;
    public const int PrizeWheelIapPayer = 128269;
    public const int PrizeWheelVariantNormal = 147951;
    public const int PrizeWheelVariantHighCpm = 147953;

    // Turn-progress chests
    public const int TurnProgressChestDefault = 128454;
    public const int TurnProgressChestVariant1 = 128452;
    public const int TurnProgressChestVariant2 = 128453;
    /// <summary>
    /// Ids don't rank the chests: this one has the lowest, 128451, while TurnProgressChestHarder
    /// has the highest, 128455, with the default and both variants in between.
    /// </summary>
    public const int TurnProgressChestHard = 128451;
    public const int TurnProgressChestHarder = 128455;

    // Achievements, goals and tasks
    public const int AchievementGroupDaily = 97050;
    public const int AchievementGroupDaily2 = 97042;
    public const int DailyTaskAchievementGroup = 128284;
    public const int DailyGoalsChest = 97006;
    public const int TaskWorldTest = 96960;

    // Album
    public const int AlbumPackBrown = 151021;
    public const int AlbumPackGreen = 151022;
    public const int AlbumPackBlue = 151019;
    /// <summary>
    /// Has its own id next to AlbumPackBlue, 151019, so a check for the blue pack alone doesn't
    /// match this one.
    /// </summary>
    public const int AlbumPackBlueIntro = 151020;
    public const int AlbumPackPurple = 151023;
    public const int AlbumPackRed = 151024;
    public const int AlbumCardPackPrizeWheel = 151166;
    public const int AlbumCardPackIap01 = 151161;
    public const int AlbumCardPackIap02 = 151162;
    public const int AlbumCardPackIap03 = 151163;

    // Feature templates
    public const int FeatureSettingsMenu = 97103;
    public const int FeatureSubscriptionsInterstitial = 97142;
    public const int FeatureSubscriptionsRenewalInterstitial = 97132;
    public const int FeaturePlayerLevel = 97124;
    public const int FeaturePlayerProfile = 97090;
    public const int FeatureLeaderboard = 97094;
    public const int FeatureFacebookConnect = 97140;
    public const int FeatureGoogleConnect = 97144;
    public const int FeatureAppleConnect = 97128;
    public const int FeaturePushNotifications = 97114;
    public const int FeatureRateApp = 97111;
    public const int FeatureStarterBundlePrompt = 97119;
    public const int FeaturePromoCodes = 97134;
    public const int FeatureEvents = 97143;
    public const int FeatureW2ELadder = 97104;
    public const int FeatureAdFreeGameplay = 97133;
    public const int FeatureSubscriptionSecondaryOffer = 97139;
    public const int FeatureTeams = 97110;
    public const int FeatureTeasers = 97097;
    public const int FeatureW2EPrompt = 97120;
    public const int FeatureFacebookSettingsButton = 97130;
    public const int FeatureATT = 97141;
    public const int EarlyATT = 97129;
    public const int FeatureMOTD = 97107;
    public const int FeatureXPromo = 97099;
    public const int FeatureLTO = 97122;
    public const int FeatureLeagues = 97108;
    public const int FeatureLeaguesTutorialPrompt = 97102;
    public const int FeatureLeaguesBooster = 97136;
    public const int FeatureAchievements = 97126;
    public const int FeatureCustomProfilePic = 97137;
    public const int FeatureLocalization = 97092;
    public const int QuietInvitesQueue = 97127;
    public const int QuietInvitesSend = 97096;
    public const int FeatureCosmetics = 97117;
    public const int FeatureKeepStreak = 97105;
    public const int FeatureKeepStreakRv = 97131;
    public const int FeatureWaitingRv = 97121;
    public const int FeatureTurnsProgressChest = 97101;
    public const int FeatureSuggestedMatches = 97109;
    public const int FeatureDailyGoals = 97138;
    public const int FeatureHighScoreEvent = 97145;
    public const int FeatureTotalScoreEvent = 97112;
    public const int FeaturePrizeWheel = 97106;
    public const int FeatureDailyLeaderboards = 97115;
    public const int FeatureEventManager = 97123;
    public const int FeatureLobbyCarousel = 97113;
    public const int FeatureMegaRewardsPersonalization = 150983;
    public const int FeatureSeasonalAchievements = 97125;
    public const int FeatureDecoration = 97098;
    public const int FeatureProgressiveIAP = 128312;
    public const int FeatureAppOpenAds = 128315;
    public const int FeatureAppOpenAdsItt = 128305;
    public const int FeatureDailyChallenge = 97088;
    /// <summary>
    /// Separate from FeatureKeepStreakRv, 97131; looking up one says nothing about whether the
    /// content has the other.
    /// </summary>
    public const int FeatureDailyChallengeKeepStreakRv = 97093;
    public const int FeaturePickPrize = 128304;
    public const int FeatureTemple = 128322;
    public const int FeatureHardBot = 128314;
    public const int FeatureIttInterrupt = 128310;
    public const int FeatureYatzyBonusEvent = 128318;
    public const int FeatureDailyTasks = 128306;
    public const int FeatureTurnReward = 128307;
    public const int FeaturePiggyBank = 128319;
    public const int FeatureSkipIts = 128321;
    public const int FeatureRaceMode = 128317;
    public const int FeatureLeaguesReminder = 128309;
    public const int FeatureLowGemsOfferPrompt = 128320;
    /// <summary>
    /// The prompt and the bundle are two templates: this is 128308, while IapStarterBundle099 is
    /// 128405.
    /// </summary>
    public const int FeatureStarterBundle099Prompt = 128308;
    public const int FeatureNewTilesDialog = 128323;
    public const int FeaturePerfectDealPrompt = 128316;
    public const int FeatureScratchCard = 143073;
    public const int FeatureReRollPowerUp = 128508;
    public const int FeatureMultiplierPowerUp = 128507;
    public const int FeatureTurnRv = 128509;
    public const int FeatureRankingChallenge = 141588;
    public const int FeatureFreecash = 148025;
    public const int FeatureAlbum = 151164;
    public const int FeatureAlbumReminder = 151165;
    public const int FeatureWinStreakLadder = 151799;
    public const int FeatureForcedOffers = 151817;
    public const int FeatureMegaRewards = 154803;
    public const int FeatureRewardedApp = 158351;
    public const int FeaturePlayOffs = 164600;
    public const int FeatureSoloChallenge = 164654;
    public const int FeatureZomperSeasons = 164929;
    /// <summary>
    /// Content older than a feature may lack its template. To test for that, use
    /// FindEntityTemplate, which returns null without logging, whereas ET.Get also logs an error.
    /// This id is directly below IapSpecialOffer01, 164942, so a range over the offers must not
    /// start here.
    /// </summary>
    public const int FeatureIapOffers = 164941;
}
