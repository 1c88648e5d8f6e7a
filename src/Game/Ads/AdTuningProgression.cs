namespace Studio.Game;

/// <summary>How much a player has played in total.</summary>
public enum AdTuningProgression
{
    Unknown,
    Low,
    Medium,
    High,
}
