/*
 * Stores the two HUD bars as references that start out null.
 */
namespace Studio.Game;

public sealed partial class AppState
{
    public FeatureBar? FeatureBar { get; set; }

    public ProgressionBar? ProgressionBar { get; set; }
}
