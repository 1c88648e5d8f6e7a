using Studio.Engine;

namespace Studio.Game;

public static partial class GameState
{
    /// <summary>The features above the home screen; null until the start has made them.</summary>
    public static FeatureBar? FeatureBar { get => Values.FeatureBar.Live(); set => Values.FeatureBar = value; }
}
