namespace Studio.Game;

public sealed partial class AppState
{
    public FeatureBar? FeatureBar { get; set; }
}
