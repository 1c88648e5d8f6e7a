namespace Studio.Game;

/// <summary>How much a player has played today.</summary>
public enum AdTuningEngagement
{
    Unknown,
    Low,
    Medium,
    High,
}
