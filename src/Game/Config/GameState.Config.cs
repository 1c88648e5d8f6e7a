namespace Studio.Game;

public static partial class GameState
{
    /// <summary>The results of the last successful service discovery. Null before.</summary>
    public static ProductInitializationResults? ProductConfiguration
    {
        get => Values.ProductConfiguration;
        set => Values.ProductConfiguration = value;
    }
}
