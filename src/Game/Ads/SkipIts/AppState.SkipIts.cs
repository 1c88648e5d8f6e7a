namespace Studio.Game;

public sealed partial class AppState
{
    /// <summary>Skip-Its that stand in for a video now, and are not spent yet.</summary>
    public int SkipItsInUse { get; set; }
}
