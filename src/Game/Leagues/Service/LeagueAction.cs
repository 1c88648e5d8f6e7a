namespace Studio.Game;

/// <summary>The names by which the game asks what an action is worth in the leagues.</summary>
public static class LeagueAction
{
    public const string WinMatch = "WinMatch";
    public const string WinMatchDuelJourney = "WinMatchDJ";
    public const string CompleteDaily = "CompleteDaily";

    /// <summary>A row with more than a triple in it.</summary>
    public const string SuperScore = "SuperScore";
    public const string CompleteLeagueTutorial = LeagueScoringAction.CompleteLeagueTutorial;
}
