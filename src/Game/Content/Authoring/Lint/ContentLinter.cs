/*
 * Holds shared instances of the rules and runs them in two stages. Run collects what the main
 * rules find and returns it if there is anything; otherwise it returns the result of the needed
 * amounts rule, which may be empty.
 */
namespace Studio.Game;

/// <summary>Checks compiled content against all rules.</summary>
public static class ContentLinter
{
    /// <summary>
    /// Problems are reported in the order of this array. The instances are reused by each call of
    /// Run, so a rule mustn't carry anything over from one content to the next.
    /// </summary>
    private static readonly ContentRule[] _rules =
    [
        new References(), new TextKeys(), new Placeholders(), new Dates(), new Amounts(), new Counters(), new Bosses(), new TemplateNames(), new TagComponents(), new AchievementGoals(), new AchievementScores(), new AchievementRewards(),
        new AchievementGroups(), new AlbumPages(),
        new BotDifficulties(), new CollectionLevels(), new DailyBonusCoolDowns(), new Divisions(), new FixedPrizes(), new LeagueActions(), new LevelPrizes(), new Seasons(), new TaskChains(), new TaskWorlds(), new TileSets(), new TileParts(), new TurnChests(),
        new ConcreteChildren(), new RequirementAmounts(), new Pictures(), new Rings(), new TutorialEvents(), new TutorialSteps(),
        new StoreProducts(), new ShopItems(), new LimitedOffers(), new PiggyBanks(), new EarningsBars(), new PrizeGames(), new PickPrizeStages(), new WinStreakSteps(), new WordStages(), new TempleDoors(), new Races(), new DailyChallenges(), new PlannedPrompts(), new TeasedFeatures(),
    ];

    /// <summary>Only reported if the other rules have found nothing, because most of them describe missing numbers better.</summary>
    private static readonly NeededAmounts _neededAmounts = new();

    /// <summary>
    /// ToList makes the rules finish here, since many of them are lazy and the count must be known
    /// before choosing.
    /// </summary>
    public static IEnumerable<ContentProblem> Run(AuthoredContent content, ContentTexts texts) =>
        _rules.SelectMany(rule => rule.Check(content, texts)).ToList() is { Count: > 0 } problems ? problems : _neededAmounts.Check(content, texts);
}
