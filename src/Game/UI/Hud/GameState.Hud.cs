using Studio.Engine;

namespace Studio.Game;

public static partial class GameState
{
    /// <summary>The features above the home screen; null until the start has made them.</summary>
    public static FeatureBar? FeatureBar { get => Values.FeatureBar.Live(); set => Values.FeatureBar = value; }

    /// <summary>The bar of word levels; null while nobody plays any.</summary>
    public static ProgressionBar? ProgressionBar { get => Values.ProgressionBar.Live(); set => Values.ProgressionBar = value; }
}
