namespace Studio.Game;

/// <summary>The kinds of cards on the home screen. Tutorials name them.</summary>
public enum CarouselItemType
{
    Letrix,
    HighScoreEvent,
    TotalScoreEvent,
    SuggestedMatch,
    DuelJourneyEvent,
    SeasonalAchievement,
    PickPrize,
    Temple,
    DailyTasks,
    PiggyBank,
    DailyChallenge,
    RankingChallenge,
    PlayOffsEvent,
    SoloChallengeEvent,
    ZomperSeasonsEvent,
    Race,
}
