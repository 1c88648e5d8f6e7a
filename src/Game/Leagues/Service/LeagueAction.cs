namespace Studio.Game;

/// <summary>The names by which the game asks what an action is worth in the leagues.</summary>
public static class LeagueAction
{
    public const string WinMatch = "WinMatch";
    public const string WinMatchDuelJourney = "WinMatchDJ";
    public const string CompleteDaily = "CompleteDaily";

    /// <summary>A row with more than a triple in it.</summary>
    public const string SuperScore = "SuperScore";

    /// <summary>Stands in a grant that the player has got: its points are what was credited, and no campaign or booster adds to them.</summary>
    public const string Credited = "Credited";
    public const string CompleteLeagueTutorial = LeagueScoringAction.CompleteLeagueTutorial;
}
