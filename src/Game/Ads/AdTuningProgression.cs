namespace Studio.Game;

/// <summary>How far a player has come.</summary>
public enum AdTuningProgression
{
    Unknown,
    Low,
    Medium,
    High,
}
