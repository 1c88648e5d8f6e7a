namespace Studio.Game;

public sealed partial class Player
{
    /// <summary>No experiments run yet.</summary>
    public int GetExperimentVariant(string expName, int defaultValue) => defaultValue;
}
