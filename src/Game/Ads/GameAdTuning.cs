namespace Studio.Game;

/// <summary>How far a player has come, by which the game's pace is chosen.</summary>
public static class GameAdTuning
{
    private const int MediumThreshold = 5;
    private const int HighThreshold = 10;

    /// <summary>What the player has done altogether, as adverts count it.</summary>
    public static int GetSteps(Player player) => player.PlayerHistory?.TotalLevelsCompleted ?? 0;

    public static AdTuningProgression GetProgressionLevel(Player player) => GetSteps(player) switch
    {
        > HighThreshold => AdTuningProgression.High,
        > MediumThreshold => AdTuningProgression.Medium,
        _ => AdTuningProgression.Low,
    };
}
