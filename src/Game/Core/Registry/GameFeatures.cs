/*
 * Holds one shared object per feature and groups these objects into arrays, one for each
 * GameFeature member that the rest of the game calls. A feature may stand in several arrays, and
 * each then refers to the same object, so a feature that kept state would mix its roles and its
 * games. An override has an effect through an array only if the feature is listed there. To add a
 * feature, declare its field and enter it in the array of each member that it overrides.
 */
namespace Studio.Game;

/// <summary>Lists the features for each place where they join the game, in the order in which the player sees them.</summary>
public static class GameFeatures
{
    /// <summary>
    /// Static fields are initialized in the order of the text, so these objects must stay above the
    /// arrays. An array placed before them would copy null for each feature, and its users would
    /// fail only when they call the entry.
    /// </summary>
    private static readonly GameFeature _adLadders = new AdLadderFeature();
    private static readonly GameFeature _achievements = new AchievementsFeature();
    private static readonly GameFeature _challengers = new ChallengersFeature();
    private static readonly GameFeature _dailyBonus = new DailyBonusFeature();
    private static readonly GameFeature _dailyChallenge = new DailyChallengeFeature();
    private static readonly GameFeature _dailyLeaderboards = new DailyLeaderboardsFeature();
    private static readonly GameFeature _dailyTasks = new DailyTasksFeature();
    /// <summary>
    /// Listed for cards, events, reminders and prizes, so a change in its class can show up in four
    /// places.
    /// </summary>
    private static readonly GameFeature _duelJourney = new DuelJourneyFeature();
    private static readonly GameFeature _leagues = new LeaguesFeature();
    private static readonly GameFeature _letrix = new LetrixFeature();
    private static readonly GameFeature _pickPrize = new PickPrizeFeature();
    private static readonly GameFeature _piggyBank = new PiggyBankFeature();
    private static readonly GameFeature _playOffs = new PlayOffsFeature();
    private static readonly GameFeature _raceMode = new RaceModeFeature();
    private static readonly GameFeature _rankingChallenge = new RankingChallengeFeature();
    private static readonly GameFeature _regeneration = new RegenerationFeature();
    private static readonly GameFeature _scoreEvents = new ScoreEventsFeature();
    private static readonly GameFeature _seasonalAchievements = new SeasonalAchievementsFeature();
    /// <summary>
    /// Its card and its event work together: the inherited GetNews lets a card rest if the first
    /// event with that card isn't in the running group. Without an override, a feature with no
    /// matching event gets Open.
    /// </summary>
    private static readonly GameFeature _soloChallenge = new SoloChallengeFeature();
    private static readonly GameFeature _suggestedMatches = new SuggestedMatchesFeature();
    private static readonly GameFeature _teamEvents = new TeamEventsFeature();
    /// <summary>
    /// Counts matches and also writes an end note, so its AtResolution has to fill the summary's
    /// Brought before FindEndNote can report it.
    /// </summary>
    private static readonly GameFeature _temple = new TempleFeature();
    private static readonly GameFeature _turnChest = new TurnChestFeature();
    private static readonly GameFeature _weekEvents = new WeekEventsFeature();
    /// <summary>
    /// First in EndNotes, so it comes before the temple when both have a note. It has no entry in
    /// Cards.
    /// </summary>
    private static readonly GameFeature _winStreakLadder = new WinStreakLadderFeature();
    private static readonly GameFeature _zomperSeasons = new ZomperSeasonsFeature();

    /// <summary>Features with <see cref="GameFeature.Cards"/>.</summary>
    public static readonly GameFeature[] Cards =
    [
        _rankingChallenge,
        _piggyBank,
        _dailyTasks,
        _temple,
        _pickPrize,
        _dailyChallenge,
        _letrix,
        _scoreEvents,
        _suggestedMatches,
        _duelJourney,
        _playOffs,
        _zomperSeasons,
        _soloChallenge,
        _raceMode,
        _seasonalAchievements,
    ];

    /// <summary>Features with <see cref="GameFeature.Events"/>.</summary>
    public static readonly GameFeature[] Events =
    [
        _rankingChallenge,
        _scoreEvents,
        _duelJourney,
        _playOffs,
        _soloChallenge,
    ];

    /// <summary>
    /// Features with <see cref="GameFeature.ScheduleLocalNotifications"/>. <see cref="LocalNotifManager"/> selects which notifications are shown. This
    /// order only decides between equal ones.
    /// </summary>
    public static readonly GameFeature[] Reminders =
    [
        _challengers,
        _leagues,
        _dailyLeaderboards,
        _scoreEvents,
        _rankingChallenge,
        _duelJourney,
        _seasonalAchievements,
        _turnChest,
        _temple,
        _letrix,
        _dailyChallenge,
        _playOffs,
        _achievements,
        _dailyBonus,
        _pickPrize,
        _piggyBank,
        _adLadders,
        _regeneration,
    ];

    /// <summary>Features with <see cref="GameFeature.AtResolution"/>.</summary>
    public static readonly GameFeature[] MatchCounts =
    [
        _leagues,
        _dailyLeaderboards,
        _weekEvents,
        _temple,
        _piggyBank,
        _teamEvents,
        _raceMode,
        _winStreakLadder,
        _zomperSeasons,
    ];

    /// <summary>Features with <see cref="GameFeature.FindEndNote"/>. The panel has space for three notes.</summary>
    public static readonly GameFeature[] EndNotes =
    [
        _winStreakLadder,
        _temple,
    ];

    /// <summary>Features with <see cref="GameFeature.Prizes"/>.</summary>
    public static readonly GameFeature[] Prizes =
    [
        _dailyLeaderboards,
        _scoreEvents,
        _rankingChallenge,
        _duelJourney,
        _playOffs,
        _seasonalAchievements,
        _teamEvents,
        _weekEvents,
        _achievements,
    ];
}
