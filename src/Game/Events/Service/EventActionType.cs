namespace Studio.Game;

/// <summary>The actions that can count for events. The service uses the same names.</summary>
public enum EventActionType
{
    Auto = 0,
    PlayWord = 1,
    CompleteLevel = 2,
    PlayBonusWord = 3,
    HighScoreEvent = 4,
    TotalScoreEvent = 5,
    JourneyCompleted = 6,
    DailyBestTurn = 7,
    DailyHighScore = 8,
    DailyTotalScore = 9,
    DailyWins = 10,
    LetrixPointsEarned = 11,
    RankingChallengeDaily = 12,
    RankingChallengeWeekly = 13,
    TeamEventBest = 14,
    TeamEventTotal = 15,
}
