using Studio.Engine;

namespace Studio.Game;

public static partial class GameState
{
    /// <summary>The feature bar above the home screen. Null until the game has started.</summary>
    public static FeatureBar? FeatureBar { get => Values.FeatureBar.Live(); set => Values.FeatureBar = value; }

    /// <summary>The progress bar of word levels. Null while no word level is being played.</summary>
    public static ProgressionBar? ProgressionBar { get => Values.ProgressionBar.Live(); set => Values.ProgressionBar = value; }
}
