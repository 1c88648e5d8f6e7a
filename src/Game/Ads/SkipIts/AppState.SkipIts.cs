namespace Studio.Game;

public sealed partial class AppState
{
    /// <summary>The number of Skip-Its that are reserved to replace a video, but not spent yet.</summary>
    public int SkipItsInUse { get; set; }
}
