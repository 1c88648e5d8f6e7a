/*
 * Gives typed access to the managers of the live events. The properties hold nothing themselves:
 * they pass through the locator's Get and Set, told apart only by their type. A new manager
 * therefore needs a type of its own, as two properties of one type would make identical calls.
 */
namespace Studio.Game;

public static partial class ServiceLocator
{
    public static DailyChallengeManager DailyChallengeManager { get => Get<DailyChallengeManager>(); set => Set(value); }

    public static HighScoreEventManager HighScoreEventManager { get => Get<HighScoreEventManager>(); set => Set(value); }

    public static TotalScoreEventManager TotalScoreEventManager { get => Get<TotalScoreEventManager>(); set => Set(value); }

    public static DailyLeaderboardManager DailyLeaderboardManager { get => Get<DailyLeaderboardManager>(); set => Set(value); }

    public static PlayOffsManager PlayOffs { get => Get<PlayOffsManager>(); set => Set(value); }

    public static ZomperSeasonsManager ZomperSeasons { get => Get<ZomperSeasonsManager>(); set => Set(value); }

    public static RaceModeManager RaceMode { get => Get<RaceModeManager>(); set => Set(value); }

    public static RankingChallengeManager RankingChallenge { get => Get<RankingChallengeManager>(); set => Set(value); }
}
