namespace Studio.Game;

public static partial class GameState
{
    /// <summary>What the last successful service discovery told; null before.</summary>
    public static ProductInitializationResults? ProductConfiguration
    {
        get => Values.ProductConfiguration;
        set => Values.ProductConfiguration = value;
    }
}
