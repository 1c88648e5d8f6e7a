/*
 * Lists the kinds of events, which EventScopeConfiguration.Parse matches by name, so renaming a
 * member breaks reading it; None is rejected there as unsupported.
 */
namespace Studio.Game;

/// <summary>The types of events. The service uses the same names.</summary>
public enum EventType
{
    None = 0,
    Solo = 1,
    League = 2,
    Global = 3,
    Journey = 4,
    RewardPass = 5,
    Seasonal = 6,
    HighScore = 7,
    TotalScore = 8,
    DailyTotalScore = 9,
    DailyHighScore = 10,
    DailyWins = 11,
    DailyBestTurn = 12,
    LetrixGlobalDaily = 13,
    SurvivorMode = 14,
    WackyMode = 15,
    Draft = 16,
    TeamEventBest = 17,
    TeamEventTotal = 18,
    RankingChallengeDaily = 19,
    RankingChallengeWeekly = 20,
}
