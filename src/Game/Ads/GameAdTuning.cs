namespace Studio.Game;

/// <summary>How far a player has come, by which the game's pace is chosen.</summary>
public static class GameAdTuning
{
    private const int MediumThreshold = 5;
    private const int HighThreshold = 10;

    public static AdTuningProgression GetProgressionLevel(Player player) => player.PlayerHistory?.TotalLevelsCompleted switch
    {
        > HighThreshold => AdTuningProgression.High,
        > MediumThreshold => AdTuningProgression.Medium,
        _ => AdTuningProgression.Low,
    };
}
