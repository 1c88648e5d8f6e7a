namespace Studio.Game;

/// <summary>The names of the actions that earn league points.</summary>
public static class LeagueAction
{
    public const string WinMatch = "WinMatch";
    public const string WinMatchDuelJourney = "WinMatchDJ";
    public const string CompleteDaily = "CompleteDaily";

    /// <summary>A row with a combination above a triple.</summary>
    public const string SuperScore = "SuperScore";
    public const string CompleteLeagueTutorial = LeagueScoringAction.CompleteLeagueTutorial;
}
